/*
 * First page of the address export. It shows a spinner until useBulkCopyTarget returns a target,
 * then a network selector and a switch between two modes. The chosen mode gets the target and does
 * its own deriving and navigation.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, SegmentControl, Spinner, YStack } from '@components/index'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { ETranslations } from '@shared/locale/ETranslations'
import { ExistingAccounts } from '../ExistingAccounts'
import { NumberRange } from '../NumberRange'
import { useBulkCopyTarget } from '../useBulkCopyTarget'

/**
 * The keys are also the values of the switch, so the mode picks its component directly; a further
 * mode needs an entry here and an option below.
 */
const modes = { Account: ExistingAccounts, Range: NumberRange }

/** Many addresses of one wallet at once: of the accounts that it has, or of any numbers. */
export default function BulkCopyAddresses() {
  const { formatMessage } = useIntl()
  const target = useBulkCopyTarget()
  const [mode, setMode] = useState<keyof typeof modes>('Account')
  const Mode = modes[mode]
  // The key remounts the mode when the network changes, so typed numbers, a chosen address type or
  // loaded accounts do not carry over from the previous network.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.wallet_copy_addresses })} />
      <Page.Body pb="$5">
        {target ? (
          <>
            <YStack px="$5" pb="$5" gap="$5">
              <ChainSelectorInput
                title={formatMessage({ id: ETranslations.global_networks })}
                value={target.networkId}
                networkIds={target.networkIds}
                onChange={target.setNetworkId}
              />
              <SegmentControl
                fullWidth
                value={mode}
                onChange={setMode}
                options={[
                  {
                    value: 'Account',
                    label: formatMessage({ id: ETranslations.wallet_copy_addresses_existing }),
                  },
                  { value: 'Range', label: formatMessage({ id: ETranslations.wallet_copy_addresses_range }) },
                ]}
              />
            </YStack>
            <Mode key={target.networkId} target={target} />
          </>
        ) : (
          <Spinner size="large" py="$20" />
        )}
      </Page.Body>
    </Page>
  )
}
