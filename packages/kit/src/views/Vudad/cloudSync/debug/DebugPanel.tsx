/*
 * Draws one button for each entry of tools, labelled with the entry's own key, so a new tool needs
 * no more than a new entry there.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, YStack } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'

const { serviceVudadCloudSync } = backgroundApiProxy

/** They spoil what is synced, to see how the sync gets over it. */
const tools = {
  // The call sits behind an arrow so that it runs on the press, not on loading.
  demoClearSyncItemPwdHash: () => serviceVudadCloudSync.demoClearSyncItemPwdHash(),
  demoTamperingLocalSyncItemData: () => serviceVudadCloudSync.demoTamperingLocalSyncItemData(),
  demoTamperingLocalSyncItemDataTime: () => serviceVudadCloudSync.demoTamperingLocalSyncItemDataTime(),
}

export const DebugPanel = () => (
  <YStack p="$5" gap="$3">
    {Object.entries(tools).map(([name, run]) => (
      <Button key={name} variant="destructive" onPress={() => tryWithToast(run)}>
        {name}
      </Button>
    ))}
  </YStack>
)
