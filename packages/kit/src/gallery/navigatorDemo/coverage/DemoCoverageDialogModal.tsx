/*
 * Asks the same question in a dialog of the window or of the page, and opens the next page once it
 * is confirmed. Both go through ask, which needs only a show function, so the two differ in
 * nothing but their owner.
 */
import { Layout } from '@components/gallery/Layout'
import { Dialog, useInModalDialog } from '@components/index'
import { EDemoCoverageModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoCoverageDialogModal() {
  const { push } = useDemoAppNavigation()
  const inPage = useInModalDialog()
  const ask = ({ show }: Pick<typeof inPage, 'show'>) =>
    show({
      title: 'Open the next page?',
      onConfirmText: 'Open',
      onConfirm: ({ preventClose }) => {
        // Without this call the dialog would close on confirming, and nothing would be left to see
        // over or beneath the pushed page.
        preventClose()
        push(EDemoCoverageModalRoutes.DemoCoverageModalModal)
      },
    })
  return (
    <Layout
      description="A dialog of the window stays over the next page, one of the page waits beneath it"
      elements={[
        primaryButton('Dialog of the window', () => ask(Dialog)),
        primaryButton('Dialog of the page', () => ask(inPage)),
      ]}
    />
  )
}
