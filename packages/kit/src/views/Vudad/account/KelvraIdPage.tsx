/*
 * Shows the email of the logged-in member and a menu of what the account offers, with the logout
 * button at the end. The rows that differ only in page, icon and texts come from a table, while
 * the referral and deletion rows are written out below it. The user is fetched again on mount, but
 * the fetch result is not used here: the page and the limit warning read the user through
 * useVudadAuthV2.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Icon, SizableText, Stack, YStack, type IconName } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useReferFriends } from '@kit/hooks/useReferFriends'
import { ETranslations } from '@shared/locale/ETranslations'
import { EVudadPages, type VudadParamList } from '@shared/routes'
import { useVudadAuthV2 } from '../login/useVudadAuthV2'
import { DeviceLimitAlert } from './DeviceLimitAlert'
import { logOutWithQuestion } from './logOutWithQuestion'

/**
 * The page type is narrowed to the routes listed here because the rows push a page by name alone.
 * A route that needs params does not belong in this table.
 */
type Way = {
  page: EVudadPages.VudadCloudSync | EVudadPages.VudadTransfer | EVudadPages.VudadDeviceLimit
  icon: IconName
  title: ETranslations
  subtitle: ETranslations
}

/**
 * The order here is the order on screen. The page is also the React key, so each may appear only
 * once.
 */
const ways: readonly Way[] = [
  {
    page: EVudadPages.VudadCloudSync,
    icon: 'CloudOutline',
    title: ETranslations.global_kelvra_cloud,
    subtitle: ETranslations.vudad_kelvra_cloud_desc,
  },
  {
    page: EVudadPages.VudadTransfer,
    icon: 'SwitchHorOutline',
    title: ETranslations.vudad_transfer_move,
    subtitle: ETranslations.vudad_transfer_encrypted,
  },
  {
    page: EVudadPages.VudadDeviceLimit,
    icon: 'PhoneOutline',
    title: ETranslations.vudad_devices,
    subtitle: ETranslations.vudad_devices_desc,
  },
]

/** Who is logged in, and what they can do with their Kelvra ID. */
export function KelvraIdPage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<VudadParamList>()
  // The referral row has its own handler from this hook, so it cannot be an entry of the table,
  // whose rows all call navigation.push.
  const { toInviteRewardPage } = useReferFriends()
  const { user } = useVudadAuthV2()
  // What another device has changed meanwhile.
  usePromiseResult(() => backgroundApiProxy.serviceVudad.apiFetchVudadUserInfo(), [], {
    undefinedResultIfError: true,
  })
  // The pages are closed only if the logout answers with a truthy value. Otherwise the member
  // stays on this page.
  const leave = async () => {
    if (await logOutWithQuestion()) navigation.popStack()
  }
  return (
    <>
      <YStack alignItems="center" gap="$3" px="$5" pt="$4" pb="$6">
        <Stack p="$4" borderRadius="$full" bg="$bgStrong">
          <Icon name="PeopleOutline" size="$8" />
        </Stack>
        <SizableText size="$headingLg" textAlign="center" overflowWrap="anywhere">
          {user.displayEmail}
        </SizableText>
      </YStack>
      <DeviceLimitAlert />
      {ways.map(({ page, icon, title, subtitle }) => (
        <ListItem
          key={page}
          icon={icon}
          title={formatMessage({ id: title })}
          subtitle={formatMessage({ id: subtitle })}
          drillIn
          onPress={() => navigation.push(page)}
        />
      ))}
      <ListItem
        icon="GiftOutline"
        title={formatMessage({ id: ETranslations.referral_title })}
        drillIn
        onPress={toInviteRewardPage}
      />
      <ListItem
        icon="DeleteOutline"
        title={formatMessage({ id: ETranslations.vudad_delete_account })}
        drillIn
        onPress={() => navigation.push(EVudadPages.VudadDeleteAccount)}
      />
      <Button size="large" mx="$5" mt="$6" onPress={leave}>
        {formatMessage({ id: ETranslations.vudad_log_out })}
      </Button>
    </>
  )
}
