/*
 * Starts the stack navigation demo: its button pushes DevHomeStack1 with `a` as '1' and `b` as
 * '2', which that page reads back and shows.
 */
import { Button, Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETabDeveloperRoutes, type TabDeveloperParamList } from '@shared/routes'

export default function DevHome() {
  const { push } = useAppNavigation<TabDeveloperParamList>()
  return (
    <Page>
      <Page.Header title="Stack navigation" />
      <Page.Body px="$5" gap="$5">
        <Button onPress={() => push(ETabDeveloperRoutes.DevHomeStack1, { a: '1', b: '2' })}>下一页</Button>
      </Page.Body>
    </Page>
  )
}
