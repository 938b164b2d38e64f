import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getFromNode } from '../base/nodes/getFromNode'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  FetchFeeEstimateParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientCosmos } from './client/ClientCosmos'
import { readDisplayDecimals } from './client/readDisplayDecimals'
import { readNodeRefusal } from './payments/readNodeRefusal'

type FeeEstimateAnswer = Awaited<ReturnType<VaultBase['estimateFeeByApi']>>

/** What is asked of the network. A node of the user's own takes payments; the wallet server tells the rest. */
export abstract class VaultNodeBase extends VaultBase {
  protected override sendToNode({ rpc, signedTx }: SendToNodeParams): Promise<string> {
    return new ClientCosmos({ url: rpc }).broadcastTransaction(signedTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { height, chainId } = await new ClientCosmos({ url: rpcUrl }).fetchBlockHeaderV1beta1()
    const checkIsOfNetwork = async () => chainId === (await this.getNetworkChainId())
    return { bestBlockNumber: Number.parseInt(height, 10), checkIsOfNetwork }
  }

  protected override async readTokenDecimals(denom: string): Promise<number | undefined> {
    const { backgroundApi, networkId } = this
    const paths = [`/cosmos/bank/v1beta1/denoms_metadata/${denom}`]
    const getFromOwn = ({ rpc, path }: { rpc: string; path: string }) =>
      new ClientCosmos({ url: rpc }).get(path)
    const [answer] = await getFromNode({ backgroundApi, networkId, paths, getFromOwn })
    return readDisplayDecimals(answer)
  }

  /** All of a fee is paid, also for gas that isn't used. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    const { encodedTx } = params
    const ownGas = isPlainObject(encodedTx) && typeof encodedTx.gas === 'string' ? encodedTx.gas : undefined
    const asked = ownGas ? { ...params, encodedTx: undefined } : params
    const { data: estimate } = (await super.estimateFeeByApi(asked)).data
    const gas = estimate.gas?.map((level) => {
      const gasLimit = ownGas ?? level.gasLimit
      return { ...level, gasLimit, gasLimitForDisplay: gasLimit }
    })
    return { data: { data: { ...estimate, gas } } }
  }

  override readonly readRefusal = readNodeRefusal

  /** Each number of the account is used once, in their order. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    const { nonce, encodedTx } = decodedTx
    // The chain's own history doesn't tell the number.
    if (encodedTx === undefined) return { exclusive: [], spends: {} }
    return { exclusive: [`number ${nonce}`], order: nonce, spends: describeSpends(decodedTx) }
  }

  /** Something else has used up its number. Nobody can tell what that was. */
  override async findObstacle({
    decodedTx: { nonce: sequence },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const { nonce = 0 } = await this.fetchOwnDetails()
    return nonce > sequence ? {} : undefined
  }

  protected fetchOwnDetails() {
    const { accountId, networkId, backgroundApi } = this
    return backgroundApi.serviceAccountProfile.fetchAccountDetails({ accountId, networkId, withNonce: true })
  }
}
