/*
 * Runs the background side of creating accounts in bulk: preview, creation and cancelling. The
 * work is done by the functions under `batch`; this class owns what they share between calls, a
 * cache of network accounts and the set of flows, and adds it to their arguments.
 * `prepareBatchCreate` empties the cache and belongs before a preview; a creation started
 * afterwards gets the same cache.
 */
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { addDefaultNetworkAccounts } from './batch/addDefaultNetworkAccounts'
import { batchBuildAccounts } from './batch/batchBuildAccounts'
import type { AccountsBatch } from './batch/batchBuildAccounts'
import { BatchFlows } from './batch/BatchFlows'
import { buildAllNetworksForBatchCreate } from './batch/buildAllNetworksForBatchCreate'
import { buildBatchCreateAccountsNetworksParams } from './batch/buildBatchCreateAccountsNetworksParams'
import { buildDefaultNetworksForBatchCreate } from './batch/buildDefaultNetworksForBatchCreate'
import type { NetworkAccountsCache } from './batch/buildNetworkAccountCacheKey'
import { previewBatchBuildAccounts } from './batch/previewBatchBuildAccounts'
import { startBatchCreateAccountsFlow } from './batch/startBatchCreateAccountsFlow'
import type { BatchCreateAccounts, FlowContext } from './batch/startBatchCreateAccountsFlow'
import { startBatchCreateAccountsFlowForAllNetwork } from './batch/startBatchCreateAccountsFlowForAllNetwork'
import type { AllNetworkBatch } from './batch/startBatchCreateAccountsFlowForAllNetwork'
import type { DelegatedArgs } from '../../api/DelegatedArgs'

/**
 * What the service fills in itself, besides `backgroundApi`. It's taken out of the argument types
 * below, so callers aren't asked for a cache or flows.
 */
type Own = Exclude<keyof FlowContext, 'backgroundApi'>

/** Makes many accounts at once: on one network, or the same account on many. */
export class ServiceBatchCreateAccount extends ServiceBase {
  /**
   * One Map for the life of the service. It's emptied, never replaced, so a function that already
   * holds it sees the clearing too.
   */
  private readonly networkAccountsCache: NetworkAccountsCache = new Map()
  private readonly flows = new BatchFlows()

  /**
   * A new object on each read, but around the same cache and flows, so separate calls still share
   * them.
   */
  private get context(): FlowContext {
    const { backgroundApi, networkAccountsCache, flows } = this
    return { backgroundApi, networkAccountsCache, flows }
  }

  /** Before a new preview, which keeps what it derives for the creation that may follow. */
  @backgroundMethod()
  prepareBatchCreate(): void {
    this.networkAccountsCache.clear()
  }

  @backgroundMethod()
  previewBatchBuildAccounts(args: Omit<DelegatedArgs<typeof previewBatchBuildAccounts>, Own>) {
    const { backgroundApi, networkAccountsCache } = this
    // Gets the cache but no `flows`: a preview isn't handed the means to register as a flow that
    // can be cancelled.
    return previewBatchBuildAccounts({ ...args, backgroundApi, networkAccountsCache })
  }

  @backgroundMethod()
  startBatchCreateAccountsFlow(args: BatchCreateAccounts) {
    // The context is spread last, so it wins over keys of the same name in `args`.
    return startBatchCreateAccountsFlow({ ...args, ...this.context })
  }

  @backgroundMethod()
  startBatchCreateAccountsFlowForAllNetwork(args: AllNetworkBatch) {
    return startBatchCreateAccountsFlowForAllNetwork({ ...args, ...this.context })
  }

  @backgroundMethod()
  addDefaultNetworkAccounts(args: Omit<DelegatedArgs<typeof addDefaultNetworkAccounts>, Own>) {
    return addDefaultNetworkAccounts({ ...args, ...this.context })
  }

  @backgroundMethod()
  cancelBatchCreateAccountsFlow(): void {
    // Only sets a flag on each flow, so this returns before the flows have stopped.
    this.flows.cancel()
  }

  /** Outside of a flow, which is why nothing can be stored this way. */
  @backgroundMethod()
  batchBuildAccounts(args: AccountsBatch) {
    const { backgroundApi, networkAccountsCache } = this
    return batchBuildAccounts({ ...args, backgroundApi, networkAccountsCache })
  }

  buildAllNetworksForBatchCreate = this.forScreens(buildAllNetworksForBatchCreate)
  buildDefaultNetworksForBatchCreate = this.forScreens(buildDefaultNetworksForBatchCreate)
  buildBatchCreateAccountsNetworksParams = this.forScreens(buildBatchCreateAccountsNetworksParams)
}
