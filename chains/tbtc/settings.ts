/*
 * Derives the settings of Bitcoin's test networks from those of Bitcoin. What is listed after the
 * spread replaces the inherited value, and the rest follows any change made to Bitcoin's settings.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { IMPL_TBTC } from '@shared/networks/chainImpls'
import { COINNAME_TBTC } from '@shared/networks/coinNames'
import { COINTYPE_TBTC } from '@shared/networks/coinTypes'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { offerBabylon } from '../btc/offerBabylon'
import { settings as btc } from '../btc/settings'

/**
 * The spread is shallow: accountDeriveInfo and stakingConfig replace Bitcoin's objects as a whole,
 * so a derivation type added there doesn't appear here by itself. Staking is offered on sbtc
 * alone. In each template the first number has to fit the address encoding: 86 for Taproot, 49 for
 * nested SegWit, 84 for native SegWit, 44 for legacy. The index fills the hardened account level
 * while the last two levels stay 0, so another index means another account and not another address
 * of the same one.
 */
export const settings: VaultSettings = {
  ...btc,
  impl: IMPL_TBTC,
  coinTypeDefault: COINTYPE_TBTC,
  createAllDeriveTypeAccountsByDefault: false,
  enabledInternalSignAndVerify: false,

  customRpcEnabled: true,
  estimatedFeePollingInterval: 60,
  stakingConfig: { [getNetworkIdsMap().sbtc]: offerBabylon('SBTC') },

  accountDeriveInfo: {
    BIP86: {
      namePrefix: 'TBTC Taproot',
      label: 'Taproot',
      template: `m/86'/${COINTYPE_TBTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2TR,
      coinName: COINNAME_TBTC,
      coinType: COINTYPE_TBTC,
    },
    default: {
      namePrefix: 'TBTC Nested SegWit',
      label: 'Nested SegWit',
      template: `m/49'/${COINTYPE_TBTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2SH_P2WPKH,
      coinName: COINNAME_TBTC,
      coinType: COINTYPE_TBTC,
    },
    BIP84: {
      namePrefix: 'TBTC Native SegWit',
      label: 'Native SegWit',
      template: `m/84'/${COINTYPE_TBTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2WPKH,
      coinName: COINNAME_TBTC,
      coinType: COINTYPE_TBTC,
    },
    BIP44: {
      namePrefix: 'TBTC Legacy',
      label: 'Legacy',
      template: `m/44'/${COINTYPE_TBTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2PKH,
      coinName: COINNAME_TBTC,
      coinType: COINTYPE_TBTC,
    },
  },
}
