/** Whether one key made the one text of the other. All else was pasted, or took the place of what was selected. */
export const isKeyPress = (before: string, after: string): boolean =>
  after.length === before.length + 1 &&
  Array.from(after, (_sign, at) => after.slice(0, at) + after.slice(at + 1)).includes(before)
