/*
 * Shows the countdown alert for target times in the past, the present and the future, each frozen
 * at the moment before it runs out.
 */
import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { YStack } from '@components/index'
import { CountDownCalendarAlert } from '@kit/views/Earn/protocolDetails/CountDownCalendarAlert'

const about =
  'The CountDownCalendarAlert component is used to display calendar-based countdown reminders, helping users understand the remaining time for important events or deadlines. It provides an intuitive way to display time, suitable for event announcements, promotional countdowns, and similar scenarios.'

/** Each as it looks just before its time: afterwards it is gone. */
function States() {
  // Date.now is passed uncalled, so React reads the clock for the first render and keeps it. The
  // targets built from it then stay put when the page is drawn again.
  const [now] = useState(Date.now)
  // The alert's clock is set to 1 ms before its target, whatever the real time is. The first
  // target lies 86,400,000 ms, or one day, in the past, yet its alert still sees 1 ms left. The
  // list is fixed, so the index will do as key.
  return (
    <YStack gap="$3">
      {[now - 86_400_000, now - 60_000, now, now + 120_000, 2_060_353_610_000].map((effectiveTimeAt, at) => (
        <CountDownCalendarAlert
          key={at}
          now={effectiveTimeAt - 1}
          countDownAlert={{
            startTime: effectiveTimeAt - 1,
            endTime: effectiveTimeAt,
            description: { text: 'Deposits are open' },
          }}
        />
      ))}
    </YStack>
  )
}

export default function CountDownCalendarAlertGallery() {
  return (
    <Layout
      componentName="CountDownCalendarAlert"
      getFilePath={() => 'packages/kit/src/gallery/stories/CountDownCalendarAlert.tsx'}
      description={about}
      suggestions={[
        'Use countdown reminders before important dates or events',
        'Ensure the target time for the countdown is set accurately',
        'Can be combined with other visual elements to enhance user perception of time',
      ]}
      elements={[{ title: 'State', element: States }]}
    />
  )
}
