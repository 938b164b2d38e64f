/*
 * Renames its own header, opens a page of the other tab or goes back.
 */
import { Layout } from '@components/gallery/Layout'
import { EDemoDeveloperTabRoutes, EDemoHomeTabRoutes, EDemoTabRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoRootHomeOptions() {
  const { push, pop, setOptions } = useDemoAppNavigation()
  // With initial set to false, React Navigation puts the developer tab's first page beneath the
  // options page if that tab wasn't opened before, so going back from there has a page to lead to.
  return (
    <Layout
      elements={[
        primaryButton('Rename the page', () => setOptions({ title: 'Renamed' })),
        primaryButton('Open a page of the other tab', () =>
          push(EDemoTabRoutes.Developer, {
            screen: EDemoDeveloperTabRoutes.DemoRootDeveloperOptions,
            params: { from: EDemoHomeTabRoutes.DemoRootHomeOptions },
            initial: false,
          }),
        ),
        primaryButton('Go back', pop),
        renderTest('DemoRootHomeOptions'),
      ]}
    />
  )
}
