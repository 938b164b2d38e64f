/*
 * Bitcoin's settings with the values replaced that differ on this chain. What isn't named here
 * follows any change of Bitcoin's.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { IMPL_BCH } from '@shared/networks/chainImpls'
import { COINNAME_BCH } from '@shared/networks/coinNames'
import { COINTYPE_BCH } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { settings as btc } from '../btc/settings'

/**
 * The spread has to stay first, since later entries win. `accountDeriveInfo` is replaced whole and
 * not merged, so none of Bitcoin's other ways of deriving remain, only `default`.
 */
export const settings: VaultSettings = {
  ...btc,
  impl: IMPL_BCH,
  coinTypeDefault: COINTYPE_BCH,
  qrAccountEnabled: false,
  mergeDeriveAssetsEnabled: false,
  createAllDeriveTypeAccountsByDefault: false,
  enabledInternalSignAndVerify: false,

  hasFrozenBalance: false,
  highFee: '0.01',
  minTransferAmount: '0.00000546',
  replaceTxEnabled: false,

  accountDeriveInfo: {
    default: {
      namePrefix: 'BCH',
      label: 'Legacy',
      desc: 'BIP44, P2PKH, Base58.',
      template: `m/44'/${COINTYPE_BCH}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2PKH,
      coinName: COINNAME_BCH,
      coinType: COINTYPE_BCH,
    },
  },
}
