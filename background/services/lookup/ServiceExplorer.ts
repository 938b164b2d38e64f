import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { writeExplorerUrl } from './explorerPages'
import type { ExplorerPage } from './explorerPages'

export class ServiceExplorer extends ServiceBase {
  /** The page of one item. Empty on a network that has no explorer. */
  @backgroundMethod()
  async buildExplorerUrl({
    networkId,
    type,
    param,
  }: {
    networkId: string
    type: ExplorerPage
    /** The address, the transaction's id or the token's contract. */
    param: string
  }): Promise<string> {
    const { explorerURL } = await this.backgroundApi.serviceNetwork.getNetwork({ networkId })
    return explorerURL ? writeExplorerUrl({ explorerURL, type, param }) : ''
  }
}
