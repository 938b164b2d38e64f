/** Lets those who wait through while it is open. */
export function createGate() {
  let isOpen = true
  let waiting: (() => void)[] = []
  return {
    opened: async (): Promise<void> => {
      if (!isOpen) await new Promise<void>((resolve) => waiting.push(resolve))
    },
    set(next: boolean): void {
      isOpen = next
      if (!isOpen) return
      for (const goOn of waiting) goOn()
      waiting = []
    },
  }
}
