import { useState } from 'react'
import { Image, Input, YStack } from '@components/index'

/** Shows whether the app can draw the picture at an address. */
export function ImagePanel() {
  const [url, setUrl] = useState('')
  return (
    <YStack px="$5" py="$2" gap="$3">
      <Input aria-label="Image URL" placeholder="Image URL" value={url} onChangeText={setUrl} />
      {url && <Image src={url} width="$20" height="$20" borderRadius="$3" />}
    </YStack>
  )
}
