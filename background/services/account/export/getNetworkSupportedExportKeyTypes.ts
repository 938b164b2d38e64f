/*
 * Finds the key types that a network can export for the kind that the user chose. Each kind has a
 * fixed list of key types, by which the network's vault settings are filtered. For a phrase, the
 * account must also have a stored one.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'

export type ExportType = 'privateKey' | 'publicKey' | 'mnemonic'

const { privateKey, xprvt, publicKey, xpub, mnemonic } = ECoreApiExportedSecretKeyType

const keyTypesByExportType: Record<ExportType, ECoreApiExportedSecretKeyType[]> = {
  privateKey: [privateKey, xprvt],
  publicKey: [publicKey, xpub],
  mnemonic: [mnemonic],
}

/** The preferred one first. Nothing when there is nothing to be exported. */
export async function getNetworkSupportedExportKeyTypes({
  backgroundApi,
  networkId,
  exportType,
  accountId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  exportType: ExportType
  /** Only an account can have a phrase of its own. */
  accountId?: string
}): Promise<ECoreApiExportedSecretKeyType[] | undefined> {
  if (exportType === 'mnemonic') {
    // Support by the network is not enough for a phrase, so without a stored one the settings are
    // not even read.
    if (!accountId || !(await hasTonImportedAccountMnemonic({ backgroundApi, accountId }))) return undefined
  }
  const settings = await backgroundApi.serviceNetwork.getVaultSettings({ networkId })
  // Filtering keeps the order of the settings: [xpub, xprvt, publicKey] gives [xpub, publicKey]
  // for a public key.
  const supported = settings.supportExportedSecretKeys?.filter((keyType) =>
    keyTypesByExportType[exportType].includes(keyType),
  )
  return supported?.length ? supported : undefined
}

export async function hasTonImportedAccountMnemonic({
  backgroundApi: { localDb },
  accountId,
}: {
  backgroundApi: BackgroundApi
  accountId: string
}): Promise<boolean> {
  // Only the presence of the credential is tested; nothing is decrypted, so no password is needed.
  const id = accountHelpers.buildTonMnemonicCredentialId({ accountId })
  return Boolean(await localDb.getCredentialSafe(id))
}
