/*
 * Demonstrates an accordion with two entries, one of them open from the start. Accordion holds the
 * open state; the trigger's render function receives open and swaps the plus icon for a minus.
 */
import { Accordion } from '../../accordion/Accordion'
import { Icon } from '../../icons/Icon'
import { SizableText } from '../../primitives/SizableText'
import { Layout } from '../Layout'

/**
 * The text serves as key and as the item's value, so the questions must differ. The first is also
 * the defaultValue, which is why it starts open.
 */
const questions = ['Is the cable plugged in?', 'Is Bluetooth on?']

const Questions = () => (
  <Accordion type="single" collapsible defaultValue={questions[0]}>
    {questions.map((question) => (
      <Accordion.Item key={question} value={question} borderBottomWidth={1} borderColor="$borderSubdued">
        <Accordion.Trigger>
          {({ open }) => (
            <>
              <SizableText flex={1} size="$bodyLgMedium">
                {question}
              </SizableText>
              <Icon name={open ? 'MinusLargeOutline' : 'PlusLargeOutline'} size="$5" color="$iconSubdued" />
            </>
          )}
        </Accordion.Trigger>
        <Accordion.Content pb="$4">
          <SizableText color="$textSubdued">
            Try another one if you can. Some cables only charge, and carry no data.
          </SizableText>
        </Accordion.Content>
      </Accordion.Item>
    ))}
  </Accordion>
)

export default function AccordionStory() {
  return (
    <Layout
      componentName="Accordion"
      getFilePath={() => 'packages/components/src/gallery/stories/Accordion.tsx'}
      elements={[{ title: 'Questions', element: Questions }]}
    />
  )
}
