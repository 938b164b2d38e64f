import { showVudadTransferImportProcessingDialog } from '@kit/views/Vudad/transferPreview/importDialog/showVudadTransferImportProcessingDialog'

/**
 * Shows how far the import is. When something is missing at its end, the dialog names it and waits for the user;
 * otherwise it leaves by itself.
 */
export async function withImportDialog<Result>({
  run,
  isImported,
  onDone,
}: {
  run: () => Promise<Result>
  isImported: (result: Result) => boolean
  onDone: () => void
}): Promise<Result> {
  const dialog = showVudadTransferImportProcessingDialog({
    navigation: { popStack: onDone },
    closeAfterDone: true,
  })
  let isDone = false
  try {
    const result = await run()
    isDone = isImported(result)
    return result
  } finally {
    if (!isDone) await dialog.close()
  }
}
