/*
 * Queues the runs of batch creation and lets them be cancelled together. `run` registers a flow,
 * waits for its turn, calls `build` with the flow, and reports the end or the error through
 * events. The flow object is shared: `build` works with it while `cancel` may set its flag from
 * outside.
 */
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { BatchFlow } from './BatchFlow'
import { checkIfCancelled } from './checkIfCancelled'
import { emitBatchCreateDoneEvents } from './emitBatchCreateDoneEvents'
import { emitBatchProgress } from './emitBatchProgress'

type BatchFlowOptions = {
  progressTotal: number
  saveToDb?: boolean
  showUIProgress?: boolean
  errorMessage?: string
}

/** Runs one flow at a time; the others wait. */
export class BatchFlows {
  private readonly flows = new Set<BatchFlow>()
  private readonly turns = new Semaphore()

  /** Also those that wait. What runs ends before its next account. */
  cancel(): void {
    for (const flow of this.flows) flow.isCreateFlowCancelled = true
  }

  async run<Result>({
    progressTotal,
    saveToDb = false,
    showUIProgress = false,
    errorMessage,
    build,
  }: BatchFlowOptions & { build: (flow: BatchFlow) => Promise<Result> }): Promise<Result> {
    const flow: BatchFlow = {
      progressInfo: { totalCount: progressTotal, createdCount: 0, progressTotal, progressCurrent: 0 },
      isCreateFlowCancelled: false,
      showUIProgress,
      errorMessage,
    }
    // Registered before the wait, so `cancel` also reaches a flow whose turn hasn't come.
    this.flows.add(flow)
    try {
      const result = await this.turns.runExclusive(() => {
        // A flow that was cancelled while it waited ends here, before `build` is called.
        checkIfCancelled(flow)
        return build(flow)
      })
      // Outside the exclusive turn, so the next flow may start meanwhile. An error from here lands
      // in the catch below as well.
      await emitBatchCreateDoneEvents({ flow, saveToDb })
      return result
    } catch (error) {
      // What was stored until then stays.
      if (flow.progressInfo.createdCount > 0) appEventBus.emit(EAppEventBusNames.AccountUpdate)
      emitBatchProgress({ flow, error })
      throw error
    } finally {
      // Needed after success and failure alike; otherwise finished flows would pile up in the set.
      this.flows.delete(flow)
    }
  }
}
