// Written by packages/app/scripts/make-shipped-environments.ts.

/** The pictures of the places that a World can stand in. The studio isn't one of them: pages build it themselves. */
export const ENVIRONMENT_PICTURES = {
  'photo-studio': {
    file: 'photo-studio.hdr',
    sha256: '500445d5c162d723f2a229389c82f9cf2d9fe8cdffd11b94706e5e13bf2fa612',
  },
  loft: {
    file: 'loft.hdr',
    sha256: '0fbaba010b5498211cef700987af8a1b95a3b4c76ea28c5f58f0bfe7a4569d60',
  },
  sky: {
    file: 'sky.hdr',
    sha256: 'dee905e1acffc937a26d6758c111857e94398f9f8f27e6a28dac03b62fcf5991',
  },
  sunset: {
    file: 'sunset.hdr',
    sha256: '5efe7b2bbd69347690f0f6d941606563ac4f326c3d99d6a8f5fa07bb46e08fa9',
  },
} as const;
