import { HELP_CENTER_URL } from '@shared/constants/buildSettings'

/** The address of a page of the help centre. */
export const useHelpLink = ({ path = '' }: { path?: string } = {}): string =>
  `${HELP_CENTER_URL}/${path.replace(/^\/+/, '')}`
