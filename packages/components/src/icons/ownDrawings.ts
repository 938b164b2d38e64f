/** Drawings of our own, as lines. */
export const ownDrawings = {
  KelvraTextIllus: {
    viewBox: '0 0 101 28',
    strokeWidth: 3.4,
    path: [
      'M6 4v20M20.5 4 6.5 16M11.6 11.8 21 24',
      'M27 17.2h13a6.6 6.6 0 1 0-2 4.9',
      'M46.8 4v20',
      'M52.6 10.8 58.4 24l5.8-13.2',
      'M70.6 24V10.8M70.6 17c.3-3.9 2.9-6.2 6.9-6',
      'M94.2 10.8V24M94.2 17.4a6.6 6.6 0 1 0-13.2 0 6.6 6.6 0 1 0 13.2 0Z',
    ].join(''),
  },
  KelvraMarkIllus: {
    viewBox: '0 0 64 64',
    strokeWidth: 7,
    path: 'M20 16v32M44 16 26 32l18 16',
  },
  AccountErrorCustom: {
    viewBox: '0 0 256 256',
    strokeWidth: 16,
    path: [
      'M108 136a52 52 0 1 0 0-104 52 52 0 0 0 0 104Z',
      'M24 212c16-29 47-48 84-48 12 0 23 2 33 5',
      'M196 148v36M196 216v.1',
    ].join(''),
  },
} satisfies Record<string, { viewBox: string; strokeWidth: number; path: string }>
