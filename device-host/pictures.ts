const draw = (content: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">${content}</svg>`)}`

/** A round coin with a white mark on it, in a square of 48 units. */
export const drawCoin = ({ colour, mark }: { colour: string; mark: string }): string =>
  draw(`<circle cx="24" cy="24" r="24" fill="${colour}"/><path fill="#fff" d="${mark}"/>`)

/** Its sides, in the greys of a test network. */
const ether = [
  ['#c3c3c3', 'M24 8 14 24.3 24 20z'],
  ['#e4e4e4', 'M24 8v12l10 4.3z'],
  ['#9d9d9d', 'M14 24.3 24 20v10zM14 26.2 24 40v-8z'],
  ['#b4b4b4', 'M34 24.3 24 20v10zM34 26.2 24 40v-8z'],
].map(([fill, sides]) => `<path fill="${fill}" d="${sides}"/>`)

/** The wallet has the coins' own pictures. Where it shows only what it is given, these look alike. */
export const coinPictures: Record<string, string> = {
  ETH: draw(`<circle cx="24" cy="24" r="24"/>${ether.join('')}`),
  SOL: drawCoin({ colour: '#3d3a55', mark: 'M17 14h18l-4 5H13zM13 21.5h18l4 5H17zM17 29h18l-4 5H13z' }),
}

/** A provider's sign: white lines on a square. */
export const drawSign = ({ colour, lines }: { colour: string; lines: string }): string =>
  draw(
    `<path fill="${colour}" d="M0 0h48v48H0z"/><path fill="none" stroke="#fff" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round" d="${lines}"/>`,
  )
