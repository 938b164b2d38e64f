/*
 * Shows the search bar, an input with its action buttons, and the fixed states of Input. The first
 * two are components with state of their own, so typing in one leaves the other alone.
 */
import { useState } from 'react'
import { Input } from '../../input/Input'
import { SearchBar } from '../../input/SearchBar'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * Takes the place of a camera scan: it resolves at once, with the same text each time.
 */
const scan = async () => ({ raw: '0x52908400098527886E0F' })

function Search() {
  const [search, setSearch] = useState('')
  return <SearchBar value={search} onChangeText={setSearch} />
}

/**
 * The text is controlled, so clearing, pasting and scanning have to come back through onChangeText
 * to be seen.
 */
function Actions() {
  const [text, setText] = useState('')
  return (
    <Input
      size="large"
      placeholder="Address or name"
      value={text}
      onChangeText={setText}
      allowClear
      allowPaste
      allowScan
      startScanQrCode={scan}
    />
  )
}

/**
 * These need no state: the values are constants, and typing into the error one isn't stored.
 */
const States = () => (
  <YStack gap="$3">
    <Input placeholder="Medium" addOns={[{ label: '%' }]} />
    <Input size="small" placeholder="Small" addOns={[{ iconName: 'InfoCircleOutline', loading: true }]} />
    <Input value="Enter a valid amount" error />
    <Input value="Read only" readonly />
    <Input value="Disabled" disabled />
  </YStack>
)

export default function InputStory() {
  return (
    <Layout
      componentName="Input"
      getFilePath={() => 'packages/components/src/gallery/stories/Input.tsx'}
      elements={[
        { title: 'SearchBar', element: Search },
        { title: 'Actions', element: Actions },
        { title: 'States', element: States },
      ]}
    />
  )
}
