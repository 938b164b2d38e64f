import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { IMPL_ALLNETWORKS } from '@shared/networks/chainImpls'
import { COINTYPE_ALLNETWORKS } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/** The accounts that stand for all networks. */
export const settings: VaultSettings = {
  impl: IMPL_ALLNETWORKS,
  coinTypeDefault: COINTYPE_ALLNETWORKS,
  accountType: EDBAccountType.SIMPLE,

  NFTEnabled: true,
  addressBookDisabled: true,
  hideBlockExplorer: true,
  enabledInternalSignAndVerify: true,
  estimatedFeePollingInterval: 6000,

  accountDeriveInfo: {
    default: {
      namePrefix: 'ALL',
      template: `${COINTYPE_ALLNETWORKS}/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_ALLNETWORKS,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
