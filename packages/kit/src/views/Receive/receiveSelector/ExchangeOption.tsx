/*
 * Draws a row that unfolds to advice, the user's own address and links to exchanges. One list
 * feeds both the small brand chips in the closed row and the full rows below, so an entry added
 * there appears in both. The address block is mounted with the unfolded part, and pressing an
 * exchange opens its site outside the app.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Icon, SizableText, Stack, XStack, YStack, type IconName } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { OwnAddress } from './OwnAddress'
import { OptionIcon, ReceiveOptions } from './ReceiveOptions'

/**
 * The order here is the order on screen. Icons serve as React keys for the chips and names for the
 * rows, so both must be unique within the list.
 */
const exchanges: { name: string; icon: IconName; url: string }[] = [
  { name: 'Binance', icon: 'BinanceBrand', url: 'https://www.binance.com' },
  { name: 'OKX', icon: 'OkxBrand', url: 'https://www.okx.com' },
  { name: 'Coinbase', icon: 'CoinbaseBrand', url: 'https://www.coinbase.com' },
]

/**
 * The values matter only as React keys for three identical dots.
 */
const dots = [0, 1, 2]

const BrandChip = ({ icon }: { icon: IconName }) => (
  <Stack width="$5" height="$5" alignItems="center" justifyContent="center" borderRadius="$1" bg="$bgStrong">
    <Icon name={icon} size="$3.5" color="$icon" />
  </Stack>
)

/**
 * Hidden from screen readers because the chips are decoration: the exchanges are named in the rows
 * that appear once the option is open.
 */
const Brands = () => (
  <XStack gap="$1.5" pt="$1" aria-hidden>
    {exchanges.map(({ icon }) => (
      <BrandChip key={icon} icon={icon} />
    ))}
    <XStack
      width="$5"
      height="$5"
      alignItems="center"
      justifyContent="center"
      gap="$0.5"
      borderRadius="$1"
      borderWidth={1}
      borderColor="$borderSubdued"
    >
      {dots.map((dot) => (
        <Stack key={dot} width={2} height={2} borderRadius="$full" bg="$iconSubdued" />
      ))}
    </XStack>
  </XStack>
)

/** Opens to the exchanges, with what to mind there. */
export function ExchangeOption() {
  const intl = useIntl()
  // Starts closed and lives in this component alone, so leaving the page folds the option again.
  // The same flag drives aria-expanded, the turned arrow and the mounting of the content.
  const [open, setOpen] = useState(false)
  return (
    <YStack>
      <ReceiveOptions
        role="button"
        icon="SwitchHorOutline"
        title={intl.formatMessage({ id: ETranslations.receive_from_exchange })}
        subtitle={<Brands />}
        aria-expanded={open}
        drillIn={false}
        onPress={() => setOpen(!open)}
      >
        <Stack animation="quick" transform={open ? 'rotate(90deg)' : 'none'}>
          <ListItem.DrillIn />
        </Stack>
      </ReceiveOptions>
      {open && (
        <YStack pt="$3">
          <YStack gap="$3" px="$5" pb="$3">
            <SizableText size="$bodyMd" color="$textSubdued">
              {intl.formatMessage({ id: ETranslations.receive_from_exchange_desc })}
            </SizableText>
            <OwnAddress />
          </YStack>
          {exchanges.map(({ name, icon, url }) => (
            <ListItem
              key={name}
              role="button"
              title={name}
              renderAvatar={<OptionIcon icon={icon} />}
              onPress={() => openUrlExternal(url)}
            >
              <Icon name="OpenOutline" size="$5" color="$iconSubdued" />
            </ListItem>
          ))}
        </YStack>
      )}
    </YStack>
  )
}
