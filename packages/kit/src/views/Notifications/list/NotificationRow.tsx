/*
 * Renders one notification as a pressable row with picture, title, content, age and, while it is
 * unread, a red dot. The picture comes from the message's own image or else from an icon chosen by
 * topic. Age and read state arrive ready from `useNotifications`; pressing hands the message to
 * the background service.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Icon, Image, SizableText, Stack, XStack, YStack } from '@components/index'
import type { ColorToken, IconName } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ENotificationPushTopicTypes } from '@shared/enums/notification'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NotificationMessage } from '@shared/types/notification'
import type { ListedNotification } from './useNotifications'

type Look = { icon: IconName; color: ColorToken; bg: ColorToken }

/**
 * The look for messages without a topic or with one that has no entry in `looks`.
 */
const news: Look = { icon: 'BellOutline', color: '$icon', bg: '$bgStrong' }
/**
 * Partial on purpose: a new topic works without an entry and falls back to `news`.
 */
const looks: Partial<Record<ENotificationPushTopicTypes, Look>> = {
  [ENotificationPushTopicTypes.accountActivity]: {
    icon: 'ArrowBottomOutline',
    color: '$iconSuccess',
    bg: '$bgSuccess',
  },
  [ENotificationPushTopicTypes.coinPriceAlert]: { ...news, icon: 'ChartColumnarOutline' },
}

/**
 * The default covers a message without `extras`; image and topic are then undefined, which gives
 * the bell.
 */
function Picture({ extras: { image, topic } = {} }: NotificationMessage) {
  const { icon, color, bg } = (topic && looks[topic]) ?? news
  // Serves both branches below: inside the image's fallback, and alone when the message has no
  // image.
  const drawing = <Icon name={icon} size="$5" color={color} />
  // `as const` keeps the literal types, so that the values still fit the style props when spread
  // into either component.
  const shape = { alignItems: 'center', justifyContent: 'center', borderRadius: '$full', bg } as const
  return image ? (
    <Image
      source={image}
      size="$10"
      borderRadius="$full"
      fallback={<Image.Fallback {...shape}>{drawing}</Image.Fallback>}
    />
  ) : (
    <Stack width="$10" height="$10" flexShrink={0} {...shape}>
      {drawing}
    </Stack>
  )
}

/**
 * Not awaited by the row, and a rejection is swallowed here, so a failed call shows no error and
 * raises no unhandled rejection.
 */
const open = (message: NotificationMessage) => {
  // What the server hasn't heard stays unread.
  backgroundApiProxy.serviceNotification.openNotification({ message }).catch(() => undefined)
}

/** Opens what the notification is about. */
export function NotificationRow({ notification }: { notification: ListedNotification }) {
  const { formatMessage } = useIntl()
  const { message, age, isRead } = notification
  return (
    <ListItem
      alignItems="flex-start"
      py="$3"
      renderAvatar={<Picture {...message} />}
      renderItemText={
        <YStack flex={1} minWidth={0} gap="$0.5" userSelect="none">
          <SizableText size="$bodyLgMedium">{message.title}</SizableText>
          <SizableText size="$bodyMd" color="$textSubdued">
            {message.content}
          </SizableText>
          <XStack alignItems="center" gap="$1.5">
            {!isRead && (
              <Stack
                role="img"
                aria-label={formatMessage({ id: ETranslations.notifications_unread })}
                width="$2"
                height="$2"
                borderRadius="$full"
                bg="$bgCriticalStrong"
              />
            )}
            <SizableText size="$bodySm" color="$textSubdued">
              {age}
            </SizableText>
          </XStack>
        </YStack>
      }
      onPress={() => open(message)}
    />
  )
}
