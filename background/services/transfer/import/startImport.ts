import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decryptStringAsync } from '@secret/index'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { SelectedTransferData } from '@shared/types/selectedTransferData'
import type { TransferImportError } from '@shared/types/transferImport'
import { importHdWallet } from './importHdWallet'
import { importImportedAccount, importWatchingAccount } from './importSingleAccounts'
import { ImportRun } from './ImportRun'
import type { TransferSecrets } from './ImportRun'

type ImportResult = {
  /** False only for one that was cancelled. */
  success: boolean
  /** What is missing all the same. */
  errorsInfo: TransferImportError[]
}

/**
 * Makes the selected wallets and accounts on this phone. Whoever calls it opens a password session around it, or each
 * account may ask for the password.
 */
export async function startImport({
  backgroundApi,
  selectedTransferData,
  decryptedCredentialsHex,
  password,
  includingDefaultNetworks = false,
  isFromCloudBackupRestore = false,
}: {
  backgroundApi: BackgroundApi
  selectedTransferData: SelectedTransferData
  decryptedCredentialsHex?: string
  /** Plain or encoded: of the phone that the wallets come from. */
  password?: string
  includingDefaultNetworks?: boolean
  isFromCloudBackupRestore?: boolean
}): Promise<ImportResult> {
  const { servicePassword, serviceBatchCreateAccount, serviceVudadTransfer } = backgroundApi
  const { wallets, importedAccounts, watchingAccounts } = selectedTransferData
  // Before anything takes its time: its dialog can be closed already.
  const taskUUID = generateUUID()
  serviceVudadTransfer.currentImportTaskUUID = taskUUID
  const secrets =
    decryptedCredentialsHex && password ? await readSecrets({ decryptedCredentialsHex, password }) : {}
  const hasSecrets = wallets.length + importedAccounts.length > 0
  const reason = EReasonForNeedPassword.CreateOrRemoveWallet
  if (hasSecrets) await servicePassword.promptPasswordVerify({ reason })
  const run = new ImportRun({ backgroundApi, taskUUID, secrets, password })

  const defaultNetworks = includingDefaultNetworks
    ? await serviceBatchCreateAccount.buildDefaultNetworksForBatchCreate({ walletId: '' })
    : []
  try {
    for (const selected of wallets) {
      await importHdWallet({ run, selected, defaultNetworks, isFromCloudBackupRestore })
    }
    for (const selected of importedAccounts) await importImportedAccount({ run, selected })
    for (const selected of watchingAccounts) await importWatchingAccount({ run, selected })
  } catch (error) {
    const className = EKelvraErrorClassNames.VudadTransferImportCancelledError
    if (!errorHelpers.isErrorByClassName({ error, className })) throw error
    return { success: false, errorsInfo: [] }
  } finally {
    await run.showProgress()
  }
  return { success: true, errorsInfo: run.errorsInfo }
}

async function readSecrets({
  decryptedCredentialsHex: data,
  password,
}: {
  decryptedCredentialsHex: string
  password: string
}): Promise<TransferSecrets> {
  return JSON.parse(
    await decryptStringAsync({ data, resultEncoding: 'utf8', password, allowRawPassword: true }),
  )
}
