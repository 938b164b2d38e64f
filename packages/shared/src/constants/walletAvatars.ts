/** The pictures that a wallet can have, by the name that is stored with it. */
export const walletAvatars = [
  'bear',
  'cat',
  'chicken',
  'cow',
  'dog',
  'fox',
  'frog',
  'koala',
  'lion',
  'monkey',
  'panda',
  'penguin',
  'pig',
  'rabbit',
  'tiger',
  'whale',
] as const
