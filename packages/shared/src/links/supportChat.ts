/** The background's services as the screens have them. */
type MemberService = {
  isLoggedIn: () => Promise<boolean>
  apiGetCustomerJWT: () => Promise<{ token?: string } | undefined>
}
type SettingService = { getInstanceId: () => Promise<string> }

// Support is reachable without these: whatever goes wrong with them, the chat opens all the same.

/** Tells the support chat which member asks; missing when nobody is signed in. */
export async function getCustomerJWT({
  serviceVudad,
}: {
  serviceVudad: MemberService
}): Promise<string | undefined> {
  try {
    return (await serviceVudad.isLoggedIn()) ? (await serviceVudad.apiGetCustomerJWT())?.token : undefined
  } catch {
    return undefined
  }
}

export async function getInstanceId({
  serviceSetting,
}: {
  serviceSetting: SettingService
}): Promise<string | undefined> {
  try {
    return await serviceSetting.getInstanceId()
  } catch {
    return undefined
  }
}

/** The result carries the member's token: open it with `openPrivateUrlInApp`. */
export function buildIntercomUrl(
  url: string,
  { token, instanceId, requestId }: { token?: string; instanceId?: string; requestId?: string },
): string {
  let link = url
  for (const [name, value] of Object.entries({ intercom_user_jwt: token, instanceId, requestId })) {
    if (value) link += `${link.includes('?') ? '&' : '?'}${name}=${encodeURIComponent(value)}`
  }
  return link
}
