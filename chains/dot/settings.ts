/*
 * Describes this chain to the shared wallet code: which kinds of accounts it has, what its
 * payments need, how keys are derived and what differs between its networks. The values are plain
 * data, and KeyringHardware, for one, gets the address prefix for its device from the network
 * info.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_DOT } from '@shared/networks/chainImpls'
import { COINTYPE_DOT } from '@shared/networks/coinTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Each level of the path template is hardened, and the account's index stands at the third. The
 * networks share the curve and differ in prefix and native token, so one public key is written as
 * a different address on each prefix.
 */
export const settings: VaultSettings = {
  impl: IMPL_DOT,
  coinTypeDefault: COINTYPE_DOT,
  accountType: EDBAccountType.VARIANT,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  hasFrozenBalance: true,
  hasAssetIds: true,
  nonceRequired: true,
  paymentsRunOut: true,
  paymentEndsAreTold: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 30,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'DOT',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_DOT}'/${INDEX_PLACEHOLDER}'/0'/0'`,
      coinType: COINTYPE_DOT,
    },
  },
  networkInfo: {
    default: { curve: 'ed25519', addressPrefix: '0', nativeTokenAddress: 'DOT' },
    [presetNetworksMap.assethubKusama.id]: {
      curve: 'ed25519',
      addressPrefix: '2',
      nativeTokenAddress: 'KSM',
    },
    [presetNetworksMap.joystream.id]: { curve: 'ed25519', addressPrefix: '126', nativeTokenAddress: 'JOY' },
    [presetNetworksMap.hydration.id]: { curve: 'ed25519', addressPrefix: '63', nativeTokenAddress: 'HDX' },
  },
}
