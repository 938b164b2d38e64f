/*
 * Shows the form's networkId field, either as a selector or as fixed text with the network's
 * avatar. Which of the two appears depends on whether a list of networks was passed.
 */
import { useIntl } from 'react-intl'
import { Form, SizableText, XStack } from '@components/index'
import { ControlledNetworkSelectorTrigger } from '@kit/components/AccountSelector'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddTokenValues } from './useAddTokenForm'

/**
 * Rendered below without props: the surrounding Form.Field supplies the value, which is why it is
 * optional here.
 */
function FixedNetwork({ value }: { value?: string }) {
  const network = useNetwork({ networkId: value })
  return (
    <XStack
      testID="network-selector-input"
      alignItems="center"
      gap="$2.5"
      minHeight={50}
      px="$3"
      borderWidth={1}
      borderColor="$borderSubdued"
      borderRadius="$3"
    >
      <NetworkAvatar networkId={value} size="$6" />
      <SizableText testID="network-selector-input-text" size="$bodyLg" color="$textSubdued">
        {network?.name}
      </SizableText>
    </XStack>
  )
}

/** The networks to choose from; without any, the token's network is settled. */
export function NetworkField({ networkIds, isHidden }: { networkIds?: string[]; isHidden: boolean }) {
  const { formatMessage } = useIntl()
  // An empty list still counts as a choice. On all networks useCustomToken passes [] until the
  // networks are loaded, so the selector is there from the start; only undefined leads to the
  // fixed network.
  return networkIds ? (
    <Form.Field<AddTokenValues>
      name="networkId"
      label={formatMessage({ id: ETranslations.global_chain })}
      description={isHidden && formatMessage({ id: ETranslations.manage_token_network_hidden })}
    >
      <ControlledNetworkSelectorTrigger networkIds={networkIds} />
    </Form.Field>
  ) : (
    <Form.Field<AddTokenValues> name="networkId" label={formatMessage({ id: ETranslations.global_network })}>
      <FixedNetwork />
    </Form.Field>
  )
}
