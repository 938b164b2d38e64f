import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

const folders = { address: 'address', transaction: 'tx', token: 'token' }

export class ServiceExplorer extends ServiceBase {
  /** The page of one item. Empty on a network that has no explorer. */
  @backgroundMethod()
  async buildExplorerUrl({
    networkId,
    type,
    param,
  }: {
    networkId: string
    type: keyof typeof folders
    /** The address, the transaction's id or the token's contract. */
    param: string
  }): Promise<string> {
    const { explorerURL } = await this.backgroundApi.serviceNetwork.getNetwork({ networkId })
    if (!explorerURL) return ''
    return `${explorerURL.replace(/\/+$/, '')}/${folders[type]}/${encodeURIComponent(param)}`
  }
}
