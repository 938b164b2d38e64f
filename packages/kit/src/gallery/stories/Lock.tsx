import { useState } from 'react'
import { Button, Dialog, YStack } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ListItemSelect } from '@kit/components/AutoLock/ListItemSelect'
import { useOptions } from '@kit/components/AutoLock/useOptions'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { PassCodeProtectionSwitch } from '@kit/components/Password/PassCodeProtectionSwitch'
import { PasswordUpdateContainer } from '@kit/components/Password/PasswordUpdateContainer'
import { useOnLock } from '@kit/provider/lock/useOnLock'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ELockDuration } from '@shared/enums/lockDuration'
import { Layout } from '@components/gallery/Layout'

const ask = () =>
  backgroundApiProxy.servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.ChangeProtection })

async function changePassword() {
  const { password } = await ask()
  const dialog = Dialog.show({
    title: 'Change passcode',
    showFooter: false,
    renderContent: (
      <PasswordUpdateContainer oldEncodedPassword={password} onUpdateRes={() => void dialog.close()} />
    ),
  })
}

const showSecret = () => Dialog.confirm({ title: 'Recovery phrase', description: 'zoo zoo zoo wrong' })

function Demo() {
  const lock = useOnLock()
  const [duration, setDuration] = useState(ELockDuration.Minute5)
  return (
    <YStack gap="$3">
      <Button onPress={lock}>Lock now</Button>
      <Button onPress={ask}>Ask for the password</Button>
      <Button onPress={changePassword}>Change the password</Button>
      <Button onPress={showSecret}>Show a secret</Button>
      <YStack mx={-20}>
        <ListItem title="Erase after ten wrong entries">
          <PassCodeProtectionSwitch size="small" aria-label="Erase after ten wrong entries" />
        </ListItem>
        <ListItemSelect
          value={duration}
          options={useOptions({ disableCloudSyncDisallowedOptions: true })}
          onChange={setDuration}
        />
      </YStack>
    </YStack>
  )
}

const LockStory = () => (
  <Layout
    componentName="Lock"
    getFilePath={() => 'packages/kit/src/gallery/stories/Lock.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default LockStory
