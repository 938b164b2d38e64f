/*
 * Turns the role that `findProviderRole` finds into translated text.
 */
import { useIntl } from 'react-intl'
import { findProviderRole } from '../helpers/findProviderRole'

export const useProviderLabel = (providerName: string): string =>
  useIntl().formatMessage({ id: findProviderRole(providerName) })
