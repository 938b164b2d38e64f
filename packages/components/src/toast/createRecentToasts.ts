const slackMs = 500

/** Keeps a toast with an id from showing while another with the same id does, or has just done. */
export function createRecentToasts({ now }: { now: () => number }) {
  const recent = new Map<string, { shownAt: number; windowMs: number }>()
  return {
    /** False when the id is taken. */
    take({ id, duration }: { id: string; duration: number }): boolean {
      const entry = recent.get(id)
      if (entry && now() - entry.shownAt < entry.windowMs) return false
      recent.set(id, { shownAt: now(), windowMs: duration + slackMs })
      return true
    },
    release: (id: string) => recent.delete(id),
  }
}
