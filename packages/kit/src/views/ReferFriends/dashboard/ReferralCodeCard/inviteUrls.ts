/** The same link for another code. Whatever followed the old one, such as a query, spoke of that one. */
export const generateInviteUrlFromTemplate = (template: string, code: string): string =>
  template.slice(0, template.lastIndexOf('/') + 1) + code

export const formatInviteUrlForDisplay = (url: string): string => url.replace(/^https?:\/\//, '')
