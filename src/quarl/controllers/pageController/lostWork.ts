import { leaving } from '@/device/leaving';

const leftBy = (user: string) => `leftUnsaved ${user}`;
const lostBy = (user: string) => `lostUnsaved ${user}`;

/** What users have entered and not saved, as text, for when it has ended with their session or with the app. */
export const lostWork = {
  /** Call it when the user leaves the app, which may be ended then. */
  noteLeft: (user: string, text: string) => leaving.note(leftBy(user), text),

  /** What was left is still there, or has been saved. */
  forgetLeft: (user: string) => leaving.forget(leftBy(user)),

  /** It comes behind what its user has not answered yet. */
  async add(user: string, text: string) {
    await leaving.note(lostBy(user), ((await leaving.recall(lostBy(user))) ?? '') + text);
  },

  /** All that has been lost, with what was left when the app ended. It is there until it is forgotten. */
  async recall(user: string) {
    const left = await leaving.recall(leftBy(user));
    if (left !== null) {
      await lostWork.add(user, left);
      await lostWork.forgetLeft(user);
    }
    return leaving.recall(lostBy(user));
  },

  forget: (user: string) => leaving.forget(lostBy(user)),
};
