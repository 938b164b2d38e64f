/*
 * Holds TON's entry in the settings that vaults share, as one constant without logic: the account
 * kinds, devices and key exports on offer, the limits on a transfer and the derivation path.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EDeviceType } from '@shared/enums/deviceType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { IMPL_TON } from '@shared/networks/chainImpls'
import { COINTYPE_TON } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The five minutes equal the 300 seconds that `pickEnd` gives a payment without a wished end, so a
 * change to one concerns the other. Each level of the path is hardened, because ed25519 keys can't
 * be derived in the usual scheme otherwise.
 */
export const settings: VaultSettings = {
  impl: IMPL_TON,
  paymentsRunOut: true,
  shortestPaymentLifeMs: getTimeDurationMs({ minute: 5 }),
  coinTypeDefault: COINTYPE_TON,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportedDeviceTypes: [EDeviceType.Havra, EDeviceType.Ulvo, EDeviceType.Tarnel1s, EDeviceType.TarnelAumer],
  supportExportedSecretKeys: [
    ECoreApiExportedSecretKeyType.privateKey,
    ECoreApiExportedSecretKeyType.mnemonic,
  ],

  NFTEnabled: true,
  sendNFTDisabled: true,
  customRpcEnabled: true,
  useRemoteTxId: true,
  fixConfirmedTxEnabled: true,
  withMemo: true,
  memoMaxLength: 123,
  nonceRequired: true,
  estimatedFeePollingInterval: 30,
  highFee: '2',

  accountDeriveInfo: {
    default: {
      namePrefix: '',
      label: EAddressEncodings.TON_V4R2,
      template: `m/44'/${COINTYPE_TON}'/${INDEX_PLACEHOLDER}'`,
      addressEncoding: EAddressEncodings.TON_V4R2,
      idSuffix: EAddressEncodings.TON_V4R2,
      coinType: COINTYPE_TON,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '' } },
}
