import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** By network id: what the user has switched on or off. Networks in neither follow their default. */
type AllNetworksState = {
  enabledNetworks: Record<string, boolean>
  disabledNetworks: Record<string, boolean>
}

/** Which networks the view of all networks shows. */
export class SimpleDbEntityAllNetworks extends SimpleDbEntityBase<AllNetworksState> {
  readonly entityName = simpleDbEntityNames.allNetworks
  override readonly enableCache = true

  async getAllNetworksState(): Promise<AllNetworksState> {
    return { enabledNetworks: {}, disabledNetworks: {}, ...(await this.getRawData()) }
  }

  async updateAllNetworksState({ enabledNetworks, disabledNetworks }: AllNetworksState): Promise<void> {
    await this.setRawData({ enabledNetworks, disabledNetworks })
  }
}
