/*
 * Reads the stored acceptance and, where it is missing, opens a dialog whose confirm handler
 * closes it and records the answer.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, type DialogInstance } from '@components/index'
import { HyperliquidTermsContent } from './HyperliquidTermsContent'

const { perp } = backgroundApiProxy.simpleDb

const OPENING_MS = 300

/** Asks for the terms over whatever page is open; answers nothing where they were accepted before. */
export async function showHyperliquidTermsDialog(): Promise<DialogInstance | undefined> {
  if (await perp.getHyperliquidTermsAccepted()) return undefined
  // Must not run before Dialog.show has returned, since `dialog` has no value until then.
  const accept = async () => {
    await dialog.close()
    await perp.setHyperliquidTermsAccepted(true)
  }
  const dialog = Dialog.show({
    showExitButton: false,
    disableDrag: true,
    dismissOnOverlayPress: false,
    showFooter: false,
    renderContent: <HyperliquidTermsContent onConfirm={accept} renderDelay={OPENING_MS} />,
  })
  // Handed back once shown, not once accepted.
  return dialog
}
