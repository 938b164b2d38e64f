/*
 * Draws the fields of a custom network together with their checks, while the form instance and its
 * values belong to the caller. Name, symbol and node address have to be filled in; the explorer's
 * address is checked only if there is one. A locked chain id is read-only, and it locks name and
 * symbol too if it belongs to a known EVM network.
 */
import { useIntl } from 'react-intl'
import { Form, Input, type FormInstance, type InputProps } from '@components/index'
import { isWebAddress } from '@kit/utils/isWebAddress'
import { ETranslations } from '@shared/locale/ETranslations'
import { findKnownEvmNetwork } from '@shared/networks/findKnownEvmNetwork'
import type { CustomNetworkValues } from './CustomNetworkValues'

type CustomNetworkFormProps = {
  form: FormInstance<CustomNetworkValues>
  /** The network's accounts and history hang on its chain id. */
  isChainIdLocked: boolean
}

/**
 * Shared by the two fields for web addresses. Capitals or corrections put in by a keyboard would
 * spoil an address.
 */
const address: InputProps = {
  size: 'large',
  inputMode: 'url',
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'off',
  placeholder: 'https://',
}

export function CustomNetworkForm({ form, isChainIdLocked }: CustomNetworkFormProps) {
  const { formatMessage } = useIntl()
  const text = (id: ETranslations) => formatMessage({ id })
  // Reading the value while rendering is enough, as a locked chain id can't be typed over. With
  // '1', which is Ethereum's, name and symbol are locked; with an id that isn't known, such as
  // '900', they stay open.
  const isNameLocked = isChainIdLocked && findKnownEvmNetwork(form.getValues('chainId')) !== undefined
  // Spaces alone don't count as filled in.
  const isFilled = (value: string) => value.trim() !== ''
  // Gives either true or the text of the error.
  const isAddress = (value: string) => isWebAddress(value) || text(ETranslations.form_url_invalid)
  return (
    <Form form={form}>
      <Form.Field
        name="networkName"
        label={text(ETranslations.custom_network_name)}
        rules={{ validate: isFilled }}
      >
        <Input size="large" autoComplete="off" readonly={isNameLocked} />
      </Form.Field>
      <Form.Field name="rpcUrl" label={text(ETranslations.form_rpc_url)} rules={{ validate: isAddress }}>
        <Input {...address} />
      </Form.Field>
      <Form.Field
        name="chainId"
        label={text(ETranslations.custom_network_chain_id)}
        description={isChainIdLocked ? undefined : text(ETranslations.custom_network_chain_id_desc)}
        optional={!isChainIdLocked}
        // The node may be found to be another network's.
        rules={{ deps: 'rpcUrl' }}
      >
        <Input size="large" inputMode="numeric" autoComplete="off" readonly={isChainIdLocked} />
      </Form.Field>
      <Form.Field
        name="symbol"
        label={text(ETranslations.custom_network_symbol)}
        rules={{ validate: isFilled }}
      >
        <Input
          size="large"
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          readonly={isNameLocked}
        />
      </Form.Field>
      <Form.Field
        name="blockExplorerUrl"
        label={text(ETranslations.custom_network_explorer_url)}
        optional
        rules={{ validate: (value: string) => !isFilled(value) || isAddress(value) }}
      >
        <Input {...address} />
      </Form.Field>
    </Form>
  )
}
