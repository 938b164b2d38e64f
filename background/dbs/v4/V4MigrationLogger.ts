/*
 * Collects one line of text per migration step and joins them on request. Steps run through
 * runAsyncWithCatch, which logs the outcome and then either passes an error on or replaces it with
 * a fallback.
 */
import { errorHelpers } from '@shared/errors/errorHelpers'
import type { DBDevice } from '@shared/types/dbDevice'
import type { V4DBDevice } from '@shared/types/v4Records'

type Entry = { name: string; type: 'info' | 'error'; payload: string }

/** What the migration did, for the user to copy. It lives in memory and never holds a step's result unasked. */
export class V4MigrationLogger {
  private readonly lines: string[] = []

  log({ name, type, payload }: Entry): void {
    // Empty parts are dropped, so an entry without payload ends after its name and not with a
    // separator.
    this.lines.push([new Date().toISOString(), type, name, payload].filter(Boolean).join(' | '))
  }

  async runAsyncWithCatch<Result, Fallback = never>(
    task: () => Promise<Result>,
    {
      name,
      logResultFn,
      errorResultFn,
    }: {
      name: string
      /** Only for results that hold no secret. */
      logResultFn?: (result: Result) => string
      errorResultFn: 'throwError' | (() => Fallback)
    },
  ): Promise<Result | Fallback> {
    try {
      const result = await task()
      // The result itself is not logged: without logResultFn the line just says "done".
      // logResultFn runs inside the try, so an error in it counts as a failure of the step.
      this.log({ name, type: 'info', payload: logResultFn?.(result) ?? 'done' })
      return result
    } catch (error) {
      const { className, message } = errorHelpers.toPlainErrorObject(error)
      this.log({ name, type: 'error', payload: `${className}: ${message}` })
      // The error is logged first and then rethrown unchanged, so callers can still tell its
      // class.
      if (errorResultFn === 'throwError') throw error
      return errorResultFn()
    }
  }

  saveWalletDeviceDetailsV4({ v4walletId, v4device }: { v4walletId: string; v4device: V4DBDevice }): void {
    this.log({ name: `v4 device of ${v4walletId}`, type: 'info', payload: JSON.stringify(v4device) })
  }

  saveWalletDeviceDetailsV5({ v4walletId, v5device }: { v4walletId: string; v5device: DBDevice }): void {
    this.log({ name: `v5 device of ${v4walletId}`, type: 'info', payload: JSON.stringify(v5device) })
  }

  getLogs(): string {
    return this.lines.join('\n')
  }
}
