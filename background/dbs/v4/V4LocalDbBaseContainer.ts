/*
 * Passes each call on to the agent once readyDb has resolved, so callers need not know whether the
 * database is open yet. A subclass supplies readyDb. If opening fails, every forwarded operation
 * rejects with that error.
 */
import { KelvraLocalError } from '@shared/errors'
import type { EV4LocalDBStoreNames } from './v4DbSchemas'
import type { V4LocalDbAgentBase } from './V4LocalDbAgentBase'

type Agent = V4LocalDbAgentBase
type Name = EV4LocalDBStoreNames

/** Each operation waits until the database is open. */
export abstract class V4LocalDbBaseContainer {
  /**
   * This is awaited anew in each operation, so a subclass should hand out the same agent each
   * time; V4LocalDbNative memoizes the opening for that.
   */
  abstract readonly readyDb: Promise<Agent>

  /**
   * Being async, this rejects and doesn't throw at the call. Transactions are started on the agent
   * itself.
   */
  async withTransaction(): Promise<never> {
    throw new KelvraLocalError(
      'Directly call withTransaction() is NOT allowed, please use (await this.readyDb).withTransaction() at DB layer',
    )
  }

  async getRecordsCount(args: { name: Name }) {
    return (await this.readyDb).getRecordsCount(args)
  }

  async getAllRecords<N extends Name>(args: { name: N; ids?: string[] }) {
    return (await this.readyDb).getAllRecords(args)
  }

  async getRecordById<N extends Name>(args: { name: N; id: string }) {
    return (await this.readyDb).getRecordById(args)
  }

  async clearRecords(args: { name: Name }) {
    await (await this.readyDb).clearRecords(args)
  }

  async txGetRecordsCount(args: Parameters<Agent['txGetRecordsCount']>[0]) {
    return (await this.readyDb).txGetRecordsCount(args)
  }

  async txGetAllRecords<N extends Name>(
    args: Parameters<typeof V4LocalDbAgentBase.prototype.txGetAllRecords<N>>[0],
  ) {
    return (await this.readyDb).txGetAllRecords<N>(args)
  }

  async txGetRecordById<N extends Name>(
    args: Parameters<typeof V4LocalDbAgentBase.prototype.txGetRecordById<N>>[0],
  ) {
    // The agent throws at once for a missing record; here that becomes a rejected promise.
    return (await this.readyDb).txGetRecordById<N>(args)
  }

  async txAddRecords<N extends Name>(
    args: Parameters<typeof V4LocalDbAgentBase.prototype.txAddRecords<N>>[0],
  ) {
    return (await this.readyDb).txAddRecords<N>(args)
  }

  async txUpdateRecords<N extends Name>(
    args: Parameters<typeof V4LocalDbAgentBase.prototype.txUpdateRecords<N>>[0],
  ) {
    // This await lasts until the last updater has finished, as updaters may be asynchronous.
    await (await this.readyDb).txUpdateRecords<N>(args)
  }

  async txRemoveRecords<N extends Name>(
    args: Parameters<typeof V4LocalDbAgentBase.prototype.txRemoveRecords<N>>[0],
  ) {
    return (await this.readyDb).txRemoveRecords<N>(args)
  }
}
