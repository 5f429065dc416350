/** Under which name the author writes comments. */
import { invoke } from './contract.ts';

export interface CommentAuthor {
  readonly id: string;
  readonly name: string;
}

export interface CommentIdentity {
  readonly author: CommentAuthor;
  /** The ids under which the author's own comments stand. */
  readonly ownAuthorIds: readonly string[];
}

export const commentIdentityContract = {
  getCommentIdentity: invoke<(request: { readonly sessionId: string }) => CommentIdentity>('comment-identity'),
};
