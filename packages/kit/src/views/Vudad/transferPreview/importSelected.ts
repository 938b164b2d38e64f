import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { SelectedTransferData, TransferSelection } from '@shared/types/selectedTransferData'
import type { TransferData } from '@shared/types/transferData'
import { askForOtherPasscode } from './askForOtherPasscode'
import { showVudadTransferImportProcessingDialog } from './importDialog/showVudadTransferImportProcessingDialog'

/** Rejects when nothing could be imported. What is missing at the end stands in the dialog. */
export async function importSelected({
  data,
  selection,
  askForPasscode = askForOtherPasscode,
  onDone,
}: {
  data: TransferData
  selection: TransferSelection
  /** The one under which the secrets lie, encoded. Nothing when the user gives up. */
  askForPasscode?: (selected: SelectedTransferData) => Promise<string | undefined>
  /** The user has seen how it ended. */
  onDone: () => void
}): Promise<void> {
  const { servicePassword, serviceVudadTransfer } = backgroundApiProxy
  const selectedTransferData = await serviceVudadTransfer.getSelectedTransferData({
    data,
    selectedItemMap: selection,
  })
  const hasSecrets = selectedTransferData.wallets.length + selectedTransferData.importedAccounts.length > 0
  const password = hasSecrets ? await askForPasscode(selectedTransferData) : undefined
  if (hasSecrets && !password) return

  const run = async () => {
    // Before the dialog that shows the progress, which would lie beneath this one.
    const reason = EReasonForNeedPassword.CreateOrRemoveWallet
    if (hasSecrets) await servicePassword.promptPasswordVerify({ reason })
    await serviceVudadTransfer.initImportProgress({ selectedTransferData })
    const dialog = showVudadTransferImportProcessingDialog({ navigation: { popStack: onDone } })
    try {
      const { decryptedCredentialsHex } = data.privateData
      const { success, errorsInfo } = await serviceVudadTransfer.startImport({
        selectedTransferData,
        decryptedCredentialsHex,
        password,
      })
      if (success) await serviceVudadTransfer.completeImportProgress({ errorsInfo })
    } catch (error) {
      await serviceVudadTransfer.resetImportProgress()
      await dialog.close()
      throw error
    }
  }
  await withPromptPasswordVerify({ run, options: { timeout: getTimeDurationMs({ hour: 2 }) } })
}
