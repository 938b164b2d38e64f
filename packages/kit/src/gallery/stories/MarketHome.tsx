import { useState } from 'react'
import { SizableText, Stack } from '@components/index'
import { MarketHomeV2 } from '@kit/views/Market/MarketHomeV2/MarketHomeV2'

/** With the figures of the server that the app talks to. */
export default function MarketHomeStory() {
  const [pressed, setPressed] = useState('')
  return (
    <Stack height={640} mx={-20}>
      <MarketHomeV2 onItemPress={({ symbol }) => setPressed(symbol)} />
      <SizableText px="$5">{pressed}</SizableText>
    </Stack>
  )
}
