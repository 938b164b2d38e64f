const draw = (content: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">${content}</svg>`)}`

/** A round coin with a white mark on it, in a square of 48 units. */
export const drawCoin = ({ colour, mark }: { colour: string; mark: string }): string =>
  draw(`<circle cx="24" cy="24" r="24" fill="${colour}"/><path fill="#fff" d="${mark}"/>`)

/** A provider's sign: white lines on a square. */
export const drawSign = ({ colour, lines }: { colour: string; lines: string }): string =>
  draw(
    `<path fill="${colour}" d="M0 0h48v48H0z"/><path fill="none" stroke="#fff" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round" d="${lines}"/>`,
  )
