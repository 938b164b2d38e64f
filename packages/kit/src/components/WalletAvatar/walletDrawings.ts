import type { walletAvatars } from '@shared/constants/walletAvatars'

type WalletAvatarName = (typeof walletAvatars)[number]

/** A filled outline in a square of 64 points. `both` draws it on the other side too. */
type Shape = readonly [fill: string, path: string, both?: 'both']

export type WalletDrawing = { ground: string; shapes: readonly Shape[] }

const ink = '#2f3438'

const oval = (x: number, y: number, width: number, height = width) =>
  `M${x - width} ${y}a${width} ${height} 0 1 0 ${2 * width} 0a${width} ${height} 0 1 0 ${-2 * width} 0z`

const eyes = (y: number, x = 25): Shape => [ink, oval(x, y, 2.1, 2.4), 'both']

/** The pictures that a wallet can have. */
export const walletDrawings: Record<WalletAvatarName, WalletDrawing> = {
  bear: {
    ground: '#ead9c4',
    shapes: [
      ['#8f6543', oval(17, 21, 7), 'both'],
      ['#c79a74', oval(17, 21, 3.6), 'both'],
      ['#8f6543', oval(32, 36, 20, 17.5)],
      ['#e6cbae', oval(32, 43, 8.5, 6.6)],
      [ink, oval(32, 40.6, 3, 2.2)],
      eyes(34, 24.5),
    ],
  },
  cat: {
    ground: '#f1ddd0',
    shapes: [
      ['#7f8a96', 'M13 36 14.5 15q.5-3 3-1.5L31 22z', 'both'],
      ['#e3b4ae', 'M17 27 17.6 18.5 24 23z', 'both'],
      ['#7f8a96', oval(32, 37, 19.5, 16)],
      ['#e9edf0', oval(28.5, 43.5, 5, 4.2), 'both'],
      ['#d98880', 'M29.5 39h5L32 42z'],
      eyes(35, 24),
    ],
  },
  chicken: {
    ground: '#cfe3e6',
    shapes: [
      ['#d45d50', oval(26.5, 18, 4.2, 4.8), 'both'],
      ['#d45d50', oval(32, 15, 4.4, 6)],
      ['#fffaf0', oval(32, 38, 17.5, 18.5)],
      ['#d45d50', oval(32, 48, 3.2, 4.5)],
      ['#eda73f', 'M26.5 38.5h11L32 46z'],
      eyes(34, 24),
    ],
  },
  cow: {
    ground: '#cfe0c8',
    shapes: [
      ['#e8d9bd', 'M22 21q-6-1-6-8 6 0 9 5z', 'both'],
      ['#7d5a44', oval(12.5, 28, 6.5, 4), 'both'],
      ['#fbf7f1', oval(32, 35, 16.5, 18)],
      ['#a67c5d', 'M32 17a16.5 18 0 0 0-16.4 16Q20 41 27 37q5-4 5-20z'],
      ['#efbfb6', oval(32, 46, 13, 8)],
      ['#a8736a', oval(27, 46, 1.7), 'both'],
      eyes(32),
    ],
  },
  dog: {
    ground: '#d5d9ee',
    shapes: [
      ['#dba869', oval(32, 36, 18, 18)],
      ['#99663a', 'M20 20q-11-1-12 12-.5 11 4 13 6 1 7-10z', 'both'],
      ['#f7e7d0', oval(32, 44, 9, 7.5)],
      ['#e07f7c', 'M29 47h6v4a3 3 0 0 1-6 0z'],
      [ink, oval(32, 40.5, 3.6, 2.6)],
      eyes(33.5),
    ],
  },
  fox: {
    ground: '#cde4dd',
    shapes: [
      ['#dd7a3f', 'M11 34 12 12q.5-2.5 3-1L30 23z', 'both'],
      ['#5a3b30', 'M12 19 12.2 12q.5-2.5 3-1l5.5 4.3z', 'both'],
      ['#dd7a3f', 'M32 20Q12 21 10 36q8 8 22 20 14-12 22-20Q52 21 32 20z'],
      ['#fff6ea', 'M10 36q13-2 22 13v7Q18 44 10 36z', 'both'],
      [ink, oval(32, 53, 3.2, 2.6)],
      eyes(35, 23.5),
    ],
  },
  frog: {
    ground: '#f3dfe3',
    shapes: [
      ['#74a860', oval(20.5, 25, 8), 'both'],
      ['#74a860', oval(32, 39, 21.5, 15.5)],
      ['#fdfdf6', oval(20.5, 24.5, 5), 'both'],
      [ink, oval(21, 24.5, 2.5, 2.8), 'both'],
      ['#3f6b35', 'M20 42q12 9 24 0-12 12-24 0z'],
      ['#3f6b35', oval(29.5, 35.5, 0.9), 'both'],
      ['#e8a69b', oval(16.5, 41, 2.5, 1.8), 'both'],
    ],
  },
  koala: {
    ground: '#d3e6d2',
    shapes: [
      ['#93a0a9', oval(14, 26, 10), 'both'],
      ['#e4dadc', oval(14, 26.5, 5.8), 'both'],
      ['#93a0a9', oval(32, 37, 17.5, 16.5)],
      [ink, oval(32, 39, 4.2, 6.2)],
      eyes(34, 22.5),
    ],
  },
  lion: {
    ground: '#d3e3ee',
    shapes: [
      ['#a8602f', oval(32, 35, 23.5, 23)],
      ['#efb866', oval(20, 22, 4.8), 'both'],
      ['#efb866', oval(32, 37, 16.5, 15.5)],
      ['#fbeace', oval(28.2, 43.5, 4.8, 4.2), 'both'],
      ['#7a4325', 'M28.5 38.5h7L32 42.5z'],
      eyes(34),
    ],
  },
  monkey: {
    ground: '#e2e6c6',
    shapes: [
      ['#74503b', oval(11.5, 35, 6.8), 'both'],
      ['#dfb896', oval(11.5, 35, 3.6), 'both'],
      ['#74503b', oval(32, 34, 19.5, 18.5)],
      ['#dfb896', oval(25.5, 33, 8, 8.5), 'both'],
      ['#dfb896', oval(32, 43, 13, 8.8)],
      ['#74503b', 'M26 45q6 4.5 12 0-6 7-12 0z'],
      ['#74503b', oval(30.3, 40, 0.9), 'both'],
      eyes(33.5),
    ],
  },
  panda: {
    ground: '#c9e2cf',
    shapes: [
      [ink, oval(16.5, 20, 7.2), 'both'],
      ['#fbfbf7', oval(32, 36.5, 20.5, 18)],
      [ink, oval(23, 35.5, 5.2, 6.2), 'both'],
      ['#fbfbf7', oval(24, 34.5, 1.9), 'both'],
      [ink, oval(32, 43, 3, 2.2)],
    ],
  },
  penguin: {
    ground: '#cfe0f1',
    shapes: [
      ['#3c4858', oval(32, 36, 20, 20.5)],
      ['#fbfbf9', oval(25.5, 36, 8.5, 9.5), 'both'],
      ['#fbfbf9', oval(32, 46, 13, 9.5)],
      ['#eda73f', 'M27 40h10l-5 6z'],
      eyes(35),
    ],
  },
  pig: {
    ground: '#dcd9ec',
    shapes: [
      ['#dd858c', 'M14 31 12.5 17q0-3 3-2l12 6z', 'both'],
      ['#f0a8ab', oval(32, 37, 19.5, 17)],
      ['#dd858c', oval(32, 42.5, 8.2, 6)],
      ['#a3545c', oval(29, 42.5, 1.4, 2), 'both'],
      eyes(34, 23.5),
    ],
  },
  rabbit: {
    ground: '#c5d8d9',
    shapes: [
      ['#fbf7f2', oval(23.5, 17, 5.2, 13.5), 'both'],
      ['#edb9b7', oval(23.5, 18, 2.4, 9.5), 'both'],
      ['#fbf7f2', oval(32, 41, 17, 14.5)],
      ['#edb9b7', oval(19.5, 45, 2.8, 2), 'both'],
      ['#d98880', 'M29.5 42h5L32 45z'],
      eyes(39, 25.5),
    ],
  },
  tiger: {
    ground: '#cbe2e5',
    shapes: [
      ['#e39340', oval(16.5, 21.5, 6.5), 'both'],
      ['#fbeace', oval(16.5, 21.5, 3.2), 'both'],
      ['#e39340', oval(32, 36.5, 20, 17.5)],
      ['#4a3526', 'M29.5 19h5L32 28z'],
      ['#4a3526', 'M22 21.5l4-1.5 .5 6z', 'both'],
      ['#4a3526', 'M12.5 33l7 2.5-7.2 2z', 'both'],
      ['#fff8ec', oval(28, 43.5, 5.2, 4.6), 'both'],
      ['#c96b60', 'M29 39h6L32 42.5z'],
      eyes(34.5, 24.5),
    ],
  },
  whale: {
    ground: '#f2e4cd',
    shapes: [
      ['#8fc0dd', 'M25 23q0-7-6-8 7-1.5 8 4 1-5.5 8-4-6 1-6 8z'],
      ['#4a7fac', 'M44 40q7-2 6-9-6 0-7-6 6-1 9 3 3-4 8-3 0 6-6 7 1 20-20 22z'],
      ['#4a7fac', oval(28, 40, 20, 14)],
      ['#dcebf3', 'M9 44q19 6 37 0-5 10-18 10T9 44z'],
      [ink, oval(18, 38, 2.1, 2.4)],
    ],
  },
}
