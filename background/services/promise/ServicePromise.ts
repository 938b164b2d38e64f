import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

type Callback = { resolve: (data: never) => void; reject: (error?: unknown) => void }

/** Questions to the user that wait for an answer, by id. */
export class ServicePromise extends ServiceBase {
  private lastId = 0
  private readonly callbacks = new Map<number, Callback>()

  createCallback(callback: Callback): number {
    this.lastId += 1
    this.callbacks.set(this.lastId, callback)
    return this.lastId
  }

  /** An id that isn't known has had its answer. */
  private take(id: number): Callback | undefined {
    const callback = this.callbacks.get(id)
    this.callbacks.delete(id)
    return callback
  }

  @backgroundMethod()
  resolveCallback({ id, data }: { id: number; data?: unknown }): void {
    this.take(id)?.resolve(data as never)
  }

  @backgroundMethod()
  rejectCallback({ id, error }: { id: number; error?: unknown }): void {
    this.take(id)?.reject(error)
  }
}
