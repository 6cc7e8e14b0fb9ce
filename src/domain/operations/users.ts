/*
 * Types the requests for user accounts, their invite codes and settings, and feedback. Three of
 * them read a user and differ in type: `getUserById` declares no parameter, while `getUserProfile`
 * and `userById` need a `userId` and answer a profile of their own kind.
 */
import type { Feedback } from '../feedback'
import type { PublicProfile, UserProfile, UserRecord } from '../user'

declare module '../operation' {
  interface Operations {
    'POST sys/user/editBasicInformation': { takes: Required<Omit<UserRecord, 'inviteCode'>> & { id: string } }
    'POST sys/sysUserPersonalization/editByUserId': { takes: { userId: string; recommendSwitch: 'Y' | 'N' } }
    'POST feedback/helpAndFeedback/add': { takes: Feedback }
    'GET system_settings/systemSettings/list': { takes: { category?: string }; answers: { content: string }[] }
    'GET sys/sysInviteCode/list': { takes: { inviteCode: string } }
    'POST sys/user/edit': { takes: { inviteCode: string; id: string } }
    'GET sys/user/getUserById': { answers: UserRecord }
    'GET sys/user/getUserProfile': { takes: { userId: string }; answers: UserProfile }
    'GET sys/user/userById': { takes: { userId: string }; answers: PublicProfile }
  }
}
