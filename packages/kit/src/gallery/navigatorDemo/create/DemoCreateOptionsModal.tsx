/*
 * Ends the create flow: Send calls popStack, which goes back on the parent navigator and so closes
 * all pages of the modal together.
 */
import { Page, SizableText } from '@components/index'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoCreateOptionsModal() {
  const { popStack } = useDemoAppNavigation()
  return (
    <Page>
      <Page.Body px="$5">
        <SizableText>Back leads to the amount, a press beside the modal closes it.</SizableText>
      </Page.Body>
      <Page.Footer onCancelText="Back" onConfirmText="Send" onConfirm={popStack} />
    </Page>
  )
}
