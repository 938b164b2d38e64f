/*
 * Last page of the stack demo, with one button for a single step back and one for the way home.
 */
import { Button, Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETabDeveloperRoutes, type TabDeveloperParamList } from '@shared/routes'

export default function DevHomeStack2() {
  // `pop: true` asks `navigate` to return to the DevHome already in the stack.
  const { pop, navigate } = useAppNavigation<TabDeveloperParamList>()
  return (
    <Page>
      <Page.Header title="DevHomeStack2" />
      <Page.Body px="$5" gap="$5">
        <Button onPress={pop}>上一页</Button>
        <Button onPress={() => navigate(ETabDeveloperRoutes.DevHome, undefined, { pop: true })}>
          回首页
        </Button>
      </Page.Body>
    </Page>
  )
}
