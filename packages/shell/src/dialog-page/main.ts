/*
 * Starts the dialog page as soon as this module is loaded.
 */
import { startDialogPage } from './start.ts';

startDialogPage();
