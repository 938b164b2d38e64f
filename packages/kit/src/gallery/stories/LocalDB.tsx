import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { YStack } from '@components/index'
import { DemoButton } from '@kit/gallery/DemoButton'

const { serviceDemo } = backgroundApiProxy

const LocalDBDemo1 = () => (
  <YStack gap="$2">
    <DemoButton title="Read" run={() => serviceDemo.demoGetDbContext()} />
    <DemoButton title="Write" run={() => serviceDemo.demoDbUpdateUUID()} />
    <DemoButton title="Write, then fail" run={() => serviceDemo.demoTestTransactionAutoCommit()} />
  </YStack>
)

export default function LocalDBGallery() {
  return (
    <Layout
      componentName="LocalDB"
      getFilePath={() => 'packages/kit/src/gallery/stories/LocalDB.tsx'}
      elements={[
        {
          title: 'localDB',
          description:
            'Writing changes the backup id and the name of the wallet of watched accounts. What fails leaves nothing behind: read again.',
          element: LocalDBDemo1,
        },
      ]}
    />
  )
}
