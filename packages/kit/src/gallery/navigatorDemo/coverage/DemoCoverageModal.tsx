/*
 * Starts the coverage demo with a popover to try in place and two buttons that lead to the dialog
 * and modal pages.
 */
import { ControlledPopoverByButton } from '@components/gallery/ControlledPopoverByButton'
import { Layout } from '@components/gallery/Layout'
import { EDemoCoverageModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoCoverageModal() {
  // Both names pushed below are entries of CoverageModalStack, so they open as further pages of
  // the same modal.
  const { push } = useDemoAppNavigation()
  return (
    <Layout
      description="What lies over what: popovers, dialogs and modals"
      elements={[
        { title: 'Popover', element: <ControlledPopoverByButton /> },
        primaryButton('Dialogs', () => push(EDemoCoverageModalRoutes.DemoCoverageDialogModal)),
        primaryButton('Modals', () => push(EDemoCoverageModalRoutes.DemoCoverageModalModal)),
        renderTest('DemoCoverageModal'),
      ]}
    />
  )
}
