import { firmwareUpdateRetryAtom, firmwareUpdateWorkflowRunningAtom } from '@background/states/atoms'
import { untilAborted } from '@hardware-sdk/core/session/untilAborted'
import { FirmwareUpdateExit, FirmwareUpdateTasksClear } from '@shared/errors'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'

/** Fails when the device isn't ready for another try. */
type Prepare = () => Promise<unknown>

/** Settles with success only: what fails waits for `retryTask`. Nothing begins in an update that has ended. */
export type RunTask = <Result>(work: () => Promise<Result>) => Promise<Result>

/** One update of one device, in parts of which each can be tried again. */
export class UpdateWorkflow {
  private ending: AbortController | undefined
  /** Those that failed, and wait for the user. */
  private readonly waiting = new Map<string, (prepare?: Prepare) => Promise<void>>()

  /** A second one ends the first. Whatever ends it, nothing of it stays. */
  async run(work: (runTask: RunTask) => Promise<void>): Promise<void> {
    this.end(new FirmwareUpdateTasksClear())
    const ending = new AbortController()
    this.ending = ending
    await firmwareUpdateRetryAtom.set(undefined)
    await firmwareUpdateWorkflowRunningAtom.set(true)
    try {
      const runTask: RunTask = (task) => this.runTask(task, ending.signal)
      await untilAborted(ending.signal, work(runTask))
    } finally {
      if (this.ending === ending) {
        this.ending = undefined
        await firmwareUpdateRetryAtom.set(undefined)
        await firmwareUpdateWorkflowRunningAtom.set(false)
      }
    }
  }

  /** The user leaves it. Tells whether there was one. */
  exit(): boolean {
    const isRunning = this.ending !== undefined
    this.end(new FirmwareUpdateExit())
    return isRunning
  }

  /** Once for each failure, however often it is asked for. */
  async retryTask(id: string, prepare: Prepare): Promise<void> {
    const attempt = this.waiting.get(id)
    this.waiting.delete(id)
    await attempt?.(prepare)
  }

  private async runTask<Result>(work: () => Promise<Result>, signal: AbortSignal): Promise<Result> {
    signal.throwIfAborted()
    const id = crypto.randomUUID()
    return new Promise((resolve) => {
      const attempt = async (prepare?: Prepare) => {
        await firmwareUpdateRetryAtom.set(undefined)
        try {
          await prepare?.()
          signal.throwIfAborted()
          resolve(await work())
        } catch (error) {
          if (signal.aborted) return
          this.waiting.set(id, attempt)
          await firmwareUpdateRetryAtom.set({ id, error: toPlainErrorObject(error) })
        }
      }
      void attempt()
    })
  }

  private end(reason: Error): void {
    this.waiting.clear()
    this.ending?.abort(reason)
  }
}
