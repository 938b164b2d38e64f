/*
 * Opens the create modal on top of the current one, or closes the current one as a whole.
 */
import { Layout } from '@components/gallery/Layout'
import { ERootModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoCoverageModalModal() {
  // pushModal goes through the demo's root modal route, whereas popStack goes back on the parent
  // navigator and so removes the stack, not one page.
  const { pushModal, popStack } = useDemoAppNavigation()
  return (
    <Layout
      description="Another modal opens over this one, which is there again afterwards"
      elements={[
        primaryButton('Open another modal', () => pushModal(ERootModalRoutes.DemoCreateModal)),
        primaryButton('Close all pages', popStack),
        renderTest('DemoCoverageModalModal'),
      ]}
    />
  )
}
