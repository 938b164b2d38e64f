/*
 * Shows the list of tutorial steps in two forms: with titles alone, and with descriptions and a
 * control. The steps are fixed, and there is no state.
 */
import { Layout } from '@components/gallery/Layout'
import { Button } from '@components/index'
import { TutorialsList } from '@kit/components/TutorialsList/TutorialsList'

/**
 * Only the title is given for each step. In the second list the first step has a description, and
 * the next adds a button as its children, which has no handler and is there for its look.
 */
export default function TutorialsListGallery() {
  return (
    <Layout
      componentName="TutorialsList"
      getFilePath={() => 'packages/kit/src/gallery/stories/TutorialsList.tsx'}
      elements={[
        {
          title: 'Titles',
          element: (
            <TutorialsList
              tutorials={[{ title: 'Turn the device on' }, { title: 'Choose “Connect”' }, { title: 'Scan' }]}
            />
          ),
        },
        {
          title: 'With descriptions and controls',
          element: (
            <TutorialsList
              tutorials={[
                { title: 'Write the phrase down', description: 'On paper, and nowhere else.' },
                {
                  title: 'Check it',
                  description: 'A word that is wrong opens another wallet.',
                  children: <Button alignSelf="flex-start">Check now</Button>,
                },
              ]}
            />
          ),
        },
      ]}
    />
  )
}
