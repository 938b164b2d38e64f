/*
 * Tells the wallet what it can offer for Dynex, a chain of outputs with a single token and
 * accounts on devices only.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_DNX } from '@shared/networks/chainImpls'
import { COINTYPE_DNX } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Some flags belong with code elsewhere: hasFrozenBalance with the amounts that VaultNodeBase
 * fills in, withPaymentId with the check in Vault, softwareAccountDisabled with KeyringHd, which
 * refuses to make accounts. The path below is hardened at each level, the index included.
 */
export const settings: VaultSettings = {
  impl: IMPL_DNX,
  coinTypeDefault: COINTYPE_DNX,
  accountType: EDBAccountType.UTXO,
  softwareAccountDisabled: true,
  supportedDeviceTypes: [EDeviceType.Tarnel],

  isUtxo: true,
  isSingleToken: true,
  customRpcEnabled: true,
  hasFrozenBalance: true,
  withoutBroadcastTxId: true,
  withPaymentId: true,
  minTransferAmount: '0.000000001',
  estimatedFeePollingInterval: 600,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'DNX',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_DNX}'/0'/0'/${INDEX_PLACEHOLDER}'`,
      coinType: COINTYPE_DNX,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
