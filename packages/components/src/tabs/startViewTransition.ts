/** Makes a change after the press that asks for it has been answered. */
export function startViewTransition(change: () => unknown): void {
  setTimeout(change)
}
