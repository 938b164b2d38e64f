/*
 * Draws the texts, action buttons, tooltip and alerts of the earn pages from fixed records, so
 * their variants can be seen without asking the server. The records at the top take the shapes the
 * components accept, including optional parts left out; the demo maps over them inside the earn
 * provider. One explanation serves both the tooltip and the popup button, which lets the two be
 * compared on the same data.
 */
import { SizableText, XStack, YStack } from '@components/index'
import { EarnProviderMirror } from '@kit/views/Earn/EarnProviderMirror'
import { EarnAlert } from '@kit/views/Staking/components/EarnAlert'
import { EarnText } from '@kit/views/Staking/components/EarnText'
import { EarnTooltip } from '@kit/views/Staking/components/EarnTooltip'
import { EarnActionIcon } from '@kit/views/Staking/components/ProtocolDetails/EarnActionIcon'
import type { EarnActionRecord, EarnAlertRecord, EarnPopupData, EarnTextRecord } from '@shared/types/earnText'
import { Layout } from '@components/gallery/Layout'

/**
 * Goes from a bare text to one with its own colour and size, one with a colour name outside the
 * theme, and one with a link in its markup. The text doubles as React key, so no two may be the
 * same.
 */
const texts: EarnTextRecord[] = [
  { text: 'A text as the page draws it' },
  { text: '4.20% a year', color: '$textSuccess', size: '$headingMd' },
  { text: 'In a colour that the theme lacks', color: '$iris9' },
  { text: 'Read <a href="https://example.com">how it works</a> first.' },
]

/**
 * Fills each kind of section once. The second item has no icon and the second panel has an empty
 * description, to show how gaps are drawn. The two rates, 3.10% and 1.10%, add up to the 4.20% in
 * the texts above.
 */
const explanation: EarnPopupData = {
  icon: { icon: 'InfoCircleOutline' },
  items: [
    { icon: { icon: 'CoinsOutline' }, title: { text: 'Interest' }, value: '3.10%' },
    { title: { text: 'Rewards', color: '$textSuccess' }, value: '1.10%' },
  ],
  bulletList: [
    { text: 'Rewards are worked out each day, and paid at the end of the week.' },
    { text: 'Who withdraws before that loses those of the week.' },
  ],
  panel: [
    { title: { text: 'Paid so far' }, description: { text: '12.40 USDe' } },
    { title: { text: 'Next payment' }, description: { text: '' } },
  ],
  description: [{ text: 'Figures are from the provider.' }],
}

/** What stands in a row, and the buttons that the server may send for it. */
const rows: [string, EarnActionRecord][] = [
  ['A reward', { type: 'claim', text: { text: 'Claim' }, data: { balance: '1.2' } }],
  ['A reward that is too small', { type: 'claim', text: 'Claim', disabled: true }],
  ['One of several positions', { type: 'claimOrder', text: 'Claim' }],
  ['An airdrop', { type: 'claimAirdrop', text: { text: 'Claim' }, data: { balance: '250' } }],
  [
    'A reward after an identity check',
    { type: 'claimWithKyc', text: { text: 'Claim' }, data: { link: 'https://example.com' } },
  ],
  ['A daily check-in', { type: 'listaCheck', text: { text: 'Check in' } }],
  ['Positions', { type: 'portfolio', text: { text: 'Details' } }],
  ['An explanation', { type: 'popup', text: '', data: explanation }],
  ['A site', { type: 'link', text: { text: 'Open the site' }, data: { link: 'https://example.com' } }],
  ['What was paid', { type: 'history', text: { text: 'History' } }],
]

/**
 * Covers both forms an alert may take, a plain string and a text record, and shows one without a
 * button beside one with a link.
 */
const alerts: EarnAlertRecord[] = [
  { alert: 'Withdrawals take a day longer this week.', badge: 'warning' },
  {
    alert: { text: 'A new season of rewards has begun.' },
    badge: 'info',
    button: { text: { text: 'Read more' }, data: { link: 'https://example.com' } },
  },
]

/** Texts and buttons as the earn server words them. */
function Demo() {
  // A row's name is used three times: as key, as label and as the title given to the action
  // button, so names must be unique. What data holds depends on the action's type: a balance for a
  // claim, a link for a site or an identity check, the whole explanation for a popup. The button
  // text may likewise be a string or a record. The size passed to EarnText sits beside records
  // that may carry a size themselves, as the second one does.
  return (
    <EarnProviderMirror>
      <YStack gap="$8" maxWidth={480}>
        <YStack gap="$2">
          {texts.map((text) => (
            <EarnText key={text.text} text={text} size="$bodyLg" />
          ))}
          <XStack alignItems="center">
            <SizableText>Explained beside it</SizableText>
            <EarnTooltip title="Rates" tooltip={{ type: 'rebate', data: explanation }} />
          </XStack>
        </YStack>
        <YStack gap="$3">
          {rows.map(([name, actionIcon]) => (
            <XStack key={name} alignItems="center" justifyContent="space-between" gap="$3" minHeight={36}>
              <SizableText size="$bodyLg" flexShrink={1}>
                {name}
              </SizableText>
              <EarnActionIcon title={name} actionIcon={actionIcon} />
            </XStack>
          ))}
        </YStack>
        <EarnAlert alerts={alerts} />
      </YStack>
    </EarnProviderMirror>
  )
}

/**
 * The title is left empty because the page has a single element, which holds the texts, rows and
 * alerts together.
 */
const EarnActionsStory = () => (
  <Layout
    componentName="EarnActions"
    getFilePath={() => 'packages/kit/src/gallery/stories/EarnActions.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default EarnActionsStory
