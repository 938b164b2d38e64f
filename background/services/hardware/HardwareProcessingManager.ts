import { untilAborted } from '@hardware-sdk/core/session/untilAborted'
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

  /** Who cancels doesn't wait until the device has noticed. The work goes on until it looks at its signal. */
  async cancelableFn<Result>(key: string, run: (signal: AbortSignal) => Promise<Result>): Promise<Result> {
    const ending = new AbortController()
    const cancel = () => ending.abort(new UserCancelFromOutside())
    this.registerCancelCallback(key, cancel)
    try {
      return await untilAborted(ending.signal, run(ending.signal))
    } finally {
      this.unregisterCancelCallback(key, cancel)
    }
  }
}
