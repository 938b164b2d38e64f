/*
 * Puts the text inputs on one page without the Layout frame, including the recovery phrase,
 * message and one-time code fields. Each field that can be edited under control has its own piece
 * of state, so they don't affect one another.
 */
import { useState } from 'react'
import { Input } from '../../input/Input'
import { OTPInput } from '../../input/OTPInput'
import { SearchBar } from '../../input/SearchBar'
import { TextArea } from '../../input/TextArea'
import { TextAreaInput } from '../../input/TextAreaInput'
import { YStack } from '../../primitives/stacks'

/**
 * Resolves at once with a fixed text, so the scan button can be tried without a camera.
 */
const scan = async () => ({ raw: '0x52908400098527886E0F' })

export default function InputsStory() {
  const [text, setText] = useState('')
  // Kept in this component's memory alone, and gone when the story unmounts.
  const [phrase, setPhrase] = useState('')
  const [search, setSearch] = useState('')
  // Starts with three of six digits, so that filled and empty boxes both show.
  const [code, setCode] = useState('123')
  return (
    <YStack gap="$3">
      <SearchBar value={search} onChangeText={setSearch} />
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
      <Input placeholder="Medium" addOns={[{ label: '%' }]} />
      <Input size="small" placeholder="Small" addOns={[{ iconName: 'InfoCircleOutline', loading: true }]} />
      <Input value="Enter a valid amount" error />
      <Input value="Read only" readonly />
      <Input value="Disabled" disabled />
      <TextAreaInput
        placeholder="Recovery phrase"
        value={phrase}
        onChangeText={setPhrase}
        allowPaste
        clearClipboardOnPaste
        allowSecureTextEye
      />
      <TextArea placeholder="Message" />
      <OTPInput numberOfDigits={6} value={code} onTextChange={setCode} />
    </YStack>
  )
}
