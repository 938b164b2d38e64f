/*
 * Tells the wallet what Kaspa accounts can do, how their paths are derived and which limits and
 * defaults their payments have.
 */
import { BigNumber } from 'bignumber.js'
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { IMPL_KASPA } from '@shared/networks/chainImpls'
import { COINTYPE_KASPA } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { DUST_AMOUNT } from './core/constants'

/**
 * Both derivations have the same template, so an index leads to the same path in either, and
 * `addressEncoding` is what sets them apart: KeyringHardware leaves the key untweaked for
 * KASPA_ORG. The least amount comes from the constant that buildTransfer checks against, so the
 * two limits move together. It is shifted by 8 places from sompi to KAS, and `toFixed` keeps it
 * free of exponents: 1 sompi would be 0.00000001, not 1e-8.
 */
export const settings: VaultSettings = {
  impl: IMPL_KASPA,
  coinTypeDefault: COINTYPE_KASPA,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  afterSendTxActionEnabled: true,
  nativeMinTransferAmount: new BigNumber(DUST_AMOUNT).shiftedBy(-8).toFixed(),
  editFeeEnabled: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 300,
  highFee: '50',

  accountDeriveInfo: {
    default: {
      namePrefix: 'KASPA',
      label: 'Kaspa Kelvra',
      desc: 'Kaspa Kelvra address',
      template: `m/44'/${COINTYPE_KASPA}'/0'/0/${INDEX_PLACEHOLDER}`,
      useAddressEncodingDerive: true,
      coinType: COINTYPE_KASPA,
    },
    kaspaOfficial: {
      namePrefix: 'KASPA Official',
      label: 'Kaspa Official',
      desc: 'Kaspa Official address',
      template: `m/44'/${COINTYPE_KASPA}'/0'/0/${INDEX_PLACEHOLDER}`,
      addressEncoding: EAddressEncodings.KASPA_ORG,
      idSuffix: EAddressEncodings.KASPA_ORG,
      useAddressEncodingDerive: true,
      coinType: COINTYPE_KASPA,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
