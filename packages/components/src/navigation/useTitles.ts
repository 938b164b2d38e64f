import { useIntl } from 'react-intl'

/** Route tables give a message id or a plain text. */
export function useTitles(): (idOrText: string | undefined) => string | undefined {
  const intl = useIntl()
  return (idOrText) =>
    idOrText && idOrText in intl.messages ? intl.formatMessage({ id: idOrText }) : idOrText
}
