import { UserCancelFromOutside } from '@shared/errors'

/** What runs on devices, by connect id, for whoever wants to end it. */
export class HardwareProcessingManager {
  private readonly cancelCallbacks = new Map<string, () => void>()

  registerCancelCallback(key: string, callback: () => void): void {
    this.cancelCallbacks.set(key, callback)
  }

  /** Leaves what somebody else has registered since. */
  unregisterCancelCallback(key: string, callback: () => void): void {
    if (this.cancelCallbacks.get(key) === callback) this.cancelCallbacks.delete(key)
  }

  cancelOperation(key: string): void {
    const callback = this.cancelCallbacks.get(key)
    this.cancelCallbacks.delete(key)
    callback?.()
  }

  /** Who cancels doesn't wait until the device has noticed. */
  async cancelableFn<Result>(key: string, run: () => Promise<Result>): Promise<Result> {
    let cancel = (): void => undefined
    const cancelled = new Promise<never>((_, reject) => {
      cancel = () => reject(new UserCancelFromOutside())
    })
    this.registerCancelCallback(key, cancel)
    try {
      return await Promise.race([cancelled, run()])
    } finally {
      this.unregisterCancelCallback(key, cancel)
    }
  }
}
