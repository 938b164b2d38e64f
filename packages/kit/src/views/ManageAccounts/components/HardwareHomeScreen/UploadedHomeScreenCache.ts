/*
 * Keeps lists of uploaded pictures by key, in one shared instance with one timer. Each read or
 * write restarts that timer, and when it runs out, the lists of all keys go together.
 */
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { HomeScreenPicture } from './HomeScreenPicture'

const lifetimeMs = getTimeDurationMs({ minute: 10 })

/** The user's own pictures, in memory only and until nobody has used them for a while. */
class UploadedPictures {
  private cache = new Map<string, { data: HomeScreenPicture[] }>()
  private clearTimer: ReturnType<typeof setTimeout> | undefined

  delayedClear(): void {
    clearTimeout(this.clearTimer)
    this.clearTimer = setTimeout(() => this.cache.clear(), lifetimeMs)
  }

  saveCache(key: string, item: HomeScreenPicture): void {
    this.delayedClear()
    // Builds a new array instead of pushing, so that a list handed out earlier doesn't change
    // under whoever holds it.
    if (key) this.cache.set(key, { data: [...(this.cache.get(key)?.data ?? []), item] })
  }

  removeCache(key: string, name: string): void {
    this.delayedClear()
    const entry = this.cache.get(key)
    if (entry) entry.data = entry.data.filter((item) => item.name !== name)
  }

  getCacheList(key: string): HomeScreenPicture[] {
    this.delayedClear()
    return this.cache.get(key)?.data ?? []
  }
}

export const UploadedHomeScreenCache = new UploadedPictures()
