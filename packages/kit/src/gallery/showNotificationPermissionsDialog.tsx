/*
 * Shows a dialog that asks for notification permission, with buttons that open the settings and
 * send a test message. All three requests go to the notification service behind the background
 * proxy.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Dialog, SizableText, YStack } from '@components/index'
import { ENotificationPermission } from '@shared/enums/notification'

const { serviceNotification } = backgroundApiProxy

/** For developers, whose texts aren't translated. */
export const showNotificationPermissionsDialog = () =>
  Dialog.show({
    title: '通知权限',
    renderContent: (
      <YStack gap="$3">
        <SizableText>手动开启权限的步骤引导： 1、2、3</SizableText>
        <SizableText>更多详情，请查看帮助中心 →</SizableText>
        <Button onPress={() => serviceNotification.openPermissionSettings()}>
          前往权限设置页 → （部分端可能无法跳转，或跳转错误）
        </Button>
        <Button
          onPress={() =>
            serviceNotification.showNotification({
              title: 'test message',
              description: 'This is a test message',
            })
          }
        >
          消息测试
        </Button>
      </YStack>
    ),
    onConfirmText: '开启权限',
    onConfirm: async ({ preventClose, close }) => {
      // Called before the await, so the dialog stays open while the request runs. This handler
      // closes it only if the answer is granted; otherwise it stays, with the settings button
      // still at hand.
      preventClose()
      const { permission } = await serviceNotification.enableNotificationPermissions()
      if (permission === ENotificationPermission.granted) await close()
    },
  })
