/*
 * Prints the from param it was opened with, and leads to the first page of the tab in two ways, by
 * navigating or by resetting.
 */
import { Layout } from '@components/gallery/Layout'
import { Button } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { EDemoDeveloperTabRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

const first = EDemoDeveloperTabRoutes.DemoRootDeveloper

/**
 * The params may be missing altogether or lack from; both cases print null.
 */
type Pages = { [EDemoDeveloperTabRoutes.DemoRootDeveloperOptions]: { from?: string } | undefined }

export function DemoRootDeveloperOptions() {
  const { params } = useAppRoute<Pages, EDemoDeveloperTabRoutes.DemoRootDeveloperOptions>()
  // The reset below replaces the history with a single route at index 0, so no earlier page is
  // left in this navigator to go back to.
  const { push, reset } = useDemoAppNavigation()
  return (
    <Layout
      description="我是 Dev Tab 下面的 Options 页面"
      suggestions={[`携带的参数：${params?.from ?? 'null'}`]}
      boundaryConditions={[]}
      elements={[
        primaryButton('打开 Dev 页面', () => push(first)),
        {
          title: 'Reset 到 Dev 页面',
          element: (
            <Button
              variant="primary"
              onPress={() => reset({ index: 0, routes: [{ key: first, name: first }] })}
            >
              Reset Dev 页面
            </Button>
          ),
        },
        renderTest('DemoRootDeveloperOptions'),
      ]}
    />
  )
}
