/*
 * Opens the options page of the developer tab and passes its own route name as from. The options
 * page prints that value, which shows that params arrive.
 */
import { Layout } from '@components/gallery/Layout'
import { EDemoDeveloperTabRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoRootDeveloper() {
  const { push } = useDemoAppNavigation()
  return (
    <Layout
      elements={[
        primaryButton('Open options', () =>
          push(EDemoDeveloperTabRoutes.DemoRootDeveloperOptions, {
            from: EDemoDeveloperTabRoutes.DemoRootDeveloper,
          }),
        ),
        renderTest('DemoRootDeveloper'),
      ]}
    />
  )
}
