/*
 * Gathers switches, sliders, pagination, an accordion and the picture picker in one stack, without
 * the Layout frame. Share, page and picture live in the story's state and come back to the
 * controls as props, while the first three switches and the accordion keep their own state. A
 * picked picture travels from the picker into state and from there into Image.
 */
import { useState } from 'react'
import { Accordion } from '../../accordion/Accordion'
import { Button } from '../../button/Button'
import { Pagination } from '../../controls/Pagination'
import { SegmentSlider } from '../../controls/SegmentSlider'
import { Switch } from '../../controls/Switch'
import { Icon } from '../../icons/Icon'
import { Image } from '../../image/Image'
import { ImageCrop } from '../../imageCrop/ImageCrop'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'

/**
 * Each question is at once the key, the accordion value and the visible heading, so they have to
 * differ from one another. The first one is also the default value, which makes it the item that
 * starts open.
 */
const questions = ['Is the cable plugged in?', 'Is Bluetooth on?']

/**
 * The trigger takes a function as its child to learn whether its item is open, and swaps plus for
 * minus by it.
 */
export default function ControlsStory() {
  // Shared by the percentage text and the first slider, so the text follows the slider.
  const [share, setShare] = useState(50)
  // Starts inside the 12 pages, with pages on either side of it.
  const [page, setPage] = useState(4)
  // Undefined until a picture has been picked, and until then no Image is rendered.
  const [picture, setPicture] = useState<string>()
  return (
    <YStack gap="$6">
      <XStack gap="$4" alignItems="center">
        <Switch isUncontrolled defaultChecked aria-label="Notifications" />
        <Switch isUncontrolled aria-label="Sounds" />
        <Switch isUncontrolled defaultChecked size="small" aria-label="Small" />
        <Switch value disabled size="small" aria-label="Off" />
      </XStack>
      <YStack>
        <SizableText fontVariant="tabular-nums">{share} %</SizableText>
        <SegmentSlider aria-label="Share" value={share} onChange={setShare} segments={4} showBubble />
        <SegmentSlider aria-label="Plain" value={30} disabled />
      </YStack>
      <Pagination current={page} total={12} onChange={setPage} pageButtonSize="small" />
      <Accordion type="single" collapsible defaultValue={questions[0]}>
        {questions.map((question) => (
          <Accordion.Item key={question} value={question} borderBottomWidth={1} borderColor="$borderSubdued">
            <Accordion.Trigger>
              {({ open }) => (
                <>
                  <SizableText flex={1} size="$bodyLgMedium">
                    {question}
                  </SizableText>
                  <Icon
                    name={open ? 'MinusLargeOutline' : 'PlusLargeOutline'}
                    size="$5"
                    color="$iconSubdued"
                  />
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
      <Button
        onPress={async () => setPicture((await ImageCrop.openPicker({ width: 500, height: 500 })).data)}
      >
        Choose a picture
      </Button>
      {picture && <Image src={picture} size="$20" borderRadius="$3" />}
    </YStack>
  )
}
