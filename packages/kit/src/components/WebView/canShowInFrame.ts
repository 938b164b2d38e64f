import { EValidateUrlEnum } from '@shared/links/EValidateUrlEnum'
import { getUrlValidationState } from '@shared/links/getUrlValidationState'

/** Neither what anybody could have changed on its way, nor what may imitate another site. */
export const canShowInFrame = (url: string): boolean =>
  /^https?:/i.test(url) && getUrlValidationState(url) === EValidateUrlEnum.Valid
