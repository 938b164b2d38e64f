/*
 * Dogecoin settings built on Bitcoin's: a field not overridden here follows any change made there.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { IMPL_DOGE } from '@shared/networks/chainImpls'
import { COINNAME_DOGE } from '@shared/networks/coinNames'
import { COINTYPE_DOGE } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { settings as btc } from '../btc/settings'

/**
 * The spread has to stay first, because later keys win. It merges one level deep only, so
 * `accountDeriveInfo` replaces Bitcoin's whole set and leaves a single P2PKH kind.
 * `utxoDustAmount` of 0.0099999 keeps the least payment, 0.01, just above dust.
 */
export const settings: VaultSettings = {
  ...btc,
  impl: IMPL_DOGE,
  coinTypeDefault: COINTYPE_DOGE,
  qrAccountEnabled: false,
  mergeDeriveAssetsEnabled: false,
  createAllDeriveTypeAccountsByDefault: false,
  enabledInternalSignAndVerify: false,

  hasFrozenBalance: false,
  minTransferAmount: '0.01',
  utxoDustAmount: '0.0099999',
  replaceTxEnabled: false,
  estimatedFeePollingInterval: 60,
  highFee: '50',

  accountDeriveInfo: {
    default: {
      namePrefix: 'DOGE',
      label: 'Legacy',
      desc: 'BIP44, P2PKH, Base58.',
      template: `m/44'/${COINTYPE_DOGE}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2PKH,
      coinName: COINNAME_DOGE,
      coinType: COINTYPE_DOGE,
    },
  },
}
