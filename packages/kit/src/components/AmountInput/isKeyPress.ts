/** Whether a single sign was typed into the text, rather than something pasted over it. */
export const isKeyPress = (before: string, after: string): boolean =>
  after.length === before.length + 1 &&
  Array.from(after, (_sign, at) => after.slice(0, at) + after.slice(at + 1)).includes(before)
