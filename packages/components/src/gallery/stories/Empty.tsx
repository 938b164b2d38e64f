/*
 * Shows the empty state with an icon, a title, a description and a button. The button's label and
 * handler go in through buttonProps, and pressing it raises a browser alert, which proves that the
 * handler arrives.
 */
import { Empty } from '../../status/Empty'
import { Layout } from '../Layout'

export default function EmptyGallery() {
  return (
    <Layout
      componentName="Empty"
      getFilePath={() => 'packages/components/src/gallery/stories/Empty.tsx'}
      elements={[
        {
          title: 'Default',
          element: (
            <Empty
              icon="SearchOutline"
              title="No Results"
              description="Ad cillum pariatur culpa incididunt esse sint fugiat esse veniam"
              buttonProps={{ children: 'Button', onPress: () => window.alert('Button pressed') }}
            />
          ),
        },
      ]}
    />
  )
}
