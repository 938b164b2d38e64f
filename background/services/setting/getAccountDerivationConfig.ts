/*
 * Builds the list of chain families that have more than one way to derive accounts. Networks
 * arrive one per chain implementation, are paired by index with their vault settings, then
 * filtered, sorted and numbered. One settings lookup that fails makes the whole call fail with a
 * single KelvraLocalError.
 */
import { KelvraLocalError } from '@shared/errors'
import { IMPL_BTC, IMPL_EVM, IMPL_LTC } from '@shared/networks/chainImpls'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { BackgroundApi } from '../../api/BackgroundApi'

type AccountDerivationItem = {
  /** Its position, and the slot that its account selector takes. */
  num: number
  title: string
  icon?: string
  defaultNetworkId: string
}

export type AccountDerivationConfig = {
  enabledNum: number[]
  availableNetworksMap: Record<number, { defaultNetworkId: string }>
  items: AccountDerivationItem[]
}

const firstImpls = [IMPL_BTC, IMPL_EVM, IMPL_LTC]

/**
 * Bitcoin gives 0, EVM 1, Litecoin 2 and the rest 3; as the sort is stable, the rest keep the
 * order in which they came.
 */
const positionOf = ({ impl }: ServerNetwork) => {
  const position = firstImpls.indexOf(impl)
  return position < 0 ? firstImpls.length : position
}

/** The families of chains on which the user can choose how accounts are derived, by one network each. */
export async function getAccountDerivationConfig({
  serviceNetwork,
}: Pick<BackgroundApi, 'serviceNetwork'>): Promise<AccountDerivationConfig> {
  const { networks } = await serviceNetwork.getAllNetworks({ excludeTestNetwork: true, uniqByImpl: true })
  const settings = await Promise.all(
    networks.map(({ id }) => serviceNetwork.getVaultSettings({ networkId: id })),
  ).catch(() => {
    throw new KelvraLocalError('failed to get account derivation config')
  })
  // The filter has to run before the sort, because settings[i] fits a network only by its original
  // index. Numbering comes last, so num counts 0, 1, 2 without gaps.
  const items = networks
    .filter((_, i) => Object.keys(settings[i]?.accountDeriveInfo ?? {}).length > 1)
    .toSorted((a, b) => positionOf(a) - positionOf(b))
    .map(({ id, impl, name, logoURI }, num) => ({
      num,
      title: impl === IMPL_EVM ? 'EVM' : name,
      icon: logoURI,
      defaultNetworkId: id,
    }))
  return {
    enabledNum: items.map(({ num }) => num),
    availableNetworksMap: Object.fromEntries(
      items.map(({ num, defaultNetworkId }) => [num, { defaultNetworkId }]),
    ),
    items,
  }
}
