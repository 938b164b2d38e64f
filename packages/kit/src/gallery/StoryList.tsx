import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { stories } from './stories'

export default function StoryList() {
  const [{ enabled: isDeveloper }] = useDevSettingsPersistAtom()
  const navigation = useAppNavigation()
  return (
    <Page scrollEnabled>
      <Page.Header title="Gallery" />
      <Page.Body pb="$5">
        {stories
          .filter(({ isForDevelopers }) => isDeveloper || !isForDevelopers)
          .map(({ title, name }) => (
            <ListItem key={name} title={title} drillIn onPress={() => navigation.push(name)} />
          ))}
      </Page.Body>
    </Page>
  )
}
