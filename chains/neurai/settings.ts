/*
 * Describes Neurai to the wallet by laying its own values over Bitcoin's settings.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { IMPL_NEURAI } from '@shared/networks/chainImpls'
import { COINNAME_NEURAI } from '@shared/networks/coinNames'
import { COINTYPE_NEURAI } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { settings as btc } from '../btc/settings'

/**
 * Bitcoin's settings are spread first, so the keys below win, and a key that isn't named here
 * follows Bitcoin's when that changes. The spread is shallow: accountDeriveInfo replaces Bitcoin's
 * whole, which leaves one way to derive. Its template has the index at the account level and ends
 * in 0/0.
 */
export const settings: VaultSettings = {
  ...btc,
  impl: IMPL_NEURAI,
  coinTypeDefault: COINTYPE_NEURAI,
  importedAccountEnabled: true,
  externalAccountEnabled: false,
  watchingAccountEnabled: true,
  qrAccountEnabled: false,
  mergeDeriveAssetsEnabled: false,
  createAllDeriveTypeAccountsByDefault: false,
  enabledInternalSignAndVerify: false,

  hasFrozenBalance: false,
  minTransferAmount: '0.00000546',
  replaceTxEnabled: false,
  estimatedFeePollingInterval: 60,
  highFee: '1000',

  accountDeriveInfo: {
    default: {
      namePrefix: 'Neurai',
      label: 'Legacy',
      desc: 'BIP44, P2PKH, Base58.',
      template: `m/44'/${COINTYPE_NEURAI}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2PKH,
      coinName: COINNAME_NEURAI,
      coinType: COINTYPE_NEURAI,
    },
  },
}
