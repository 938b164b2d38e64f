/*
 * Passes an old password to the migration service, which is asked to write the sample data. The
 * call runs inside tryWithToast, and the password lives in this component's state alone.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Input, SizableText, YStack } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'

/** Leaves on this phone what the previous version would have left. The app then starts anew. */
export default function PreviousVersionStory() {
  const [password, setPassword] = useState('')
  // An empty input goes out as undefined, not as '', which is the case without a password that the
  // text below describes.
  const write = () =>
    tryWithToast(() =>
      backgroundApiProxy.serviceV4Migration.demoWriteV4Sample({ v4password: password || undefined }),
    )
  return (
    <YStack gap="$4">
      <SizableText>
        Without a password, the sample has no phrases and keys. It needs developer mode, and a phone without
        such data.
      </SizableText>
      <Input aria-label="Old password" placeholder="Old password" value={password} onChange={setPassword} />
      <Button variant="primary" onPress={write}>
        Write sample data
      </Button>
    </YStack>
  )
}
