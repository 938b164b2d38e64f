import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { IMPL_BTC } from '@shared/networks/chainImpls'
import { COINNAME_BTC } from '@shared/networks/coinNames'
import { COINTYPE_BTC } from '@shared/networks/coinTypes'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { offerBabylon } from './offerBabylon'

/** The other chains of the Bitcoin family build on this record. */
export const settings: VaultSettings = {
  impl: IMPL_BTC,
  coinTypeDefault: COINTYPE_BTC,
  accountType: EDBAccountType.UTXO,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  qrAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.xprvt, ECoreApiExportedSecretKeyType.xpub],
  publicKeyExportEnabled: true,
  createAllDeriveTypeAccountsByDefault: true,
  mergeDeriveAssetsEnabled: true,
  enabledInternalSignAndVerify: true,

  isUtxo: true,
  isSingleToken: true,
  customRpcEnabled: true,
  hasFrozenBalance: true,
  minTransferAmount: '0.00000546',
  withOpReturn: true,
  editFeeEnabled: true,
  replaceTxEnabled: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 60,
  highFee: '0.002',
  stakingConfig: { [getNetworkIdsMap().btc]: offerBabylon('BTC') },
  stakingResultPollingInterval: 60,

  accountDeriveInfo: {
    BIP86: {
      namePrefix: 'BTC Taproot',
      label: 'Taproot',
      template: `m/86'/${COINTYPE_BTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2TR,
      coinName: COINNAME_BTC,
      coinType: COINTYPE_BTC,
    },
    default: {
      namePrefix: 'BTC Nested SegWit',
      label: 'Nested SegWit',
      template: `m/49'/${COINTYPE_BTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2SH_P2WPKH,
      coinName: COINNAME_BTC,
      coinType: COINTYPE_BTC,
    },
    BIP84: {
      namePrefix: 'BTC Native SegWit',
      label: 'Native SegWit',
      template: `m/84'/${COINTYPE_BTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2WPKH,
      coinName: COINNAME_BTC,
      coinType: COINTYPE_BTC,
    },
    BIP44: {
      namePrefix: 'BTC Legacy',
      label: 'Legacy',
      template: `m/44'/${COINTYPE_BTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2PKH,
      coinName: COINNAME_BTC,
      coinType: COINTYPE_BTC,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
