/*
 * Middle page of the stack demo, which shows the route parameters it was pushed with and leads
 * back or on to DevHomeStack2.
 */
import { Button, Page, SizableText } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETabDeveloperRoutes, type TabDeveloperParamList } from '@shared/routes'

export default function DevHomeStack1() {
  // Both values come from the caller's push, so opened from DevHome the text reads "a: 1, b:2".
  const { a, b } = useAppRoute<TabDeveloperParamList, ETabDeveloperRoutes.DevHomeStack1>().params
  const { pop, push } = useAppNavigation<TabDeveloperParamList>()
  return (
    <Page>
      <Page.Header title="DevHomeStack1" />
      <Page.Body px="$5" gap="$5">
        <SizableText>
          a: {a}, b:{b}
        </SizableText>
        <Button onPress={pop}>上一页</Button>
        <Button onPress={() => push(ETabDeveloperRoutes.DevHomeStack2)}>下一页</Button>
      </Page.Body>
    </Page>
  )
}
