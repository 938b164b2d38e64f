import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { IMPL_AGGREGATE } from '@shared/networks/chainImpls'
import { COINTYPE_AGGREGATE } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/** Tokens that are summed over several networks. */
export const settings: VaultSettings = {
  impl: IMPL_AGGREGATE,
  coinTypeDefault: COINTYPE_AGGREGATE,
  accountType: EDBAccountType.SIMPLE,

  NFTEnabled: true,
  enabledInternalSignAndVerify: true,
  estimatedFeePollingInterval: 6000,

  accountDeriveInfo: {
    default: {
      namePrefix: 'AGGREGATE',
      template: `${COINTYPE_AGGREGATE}/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_AGGREGATE,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
