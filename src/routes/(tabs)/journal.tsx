export { JournalScreen as default } from '@/habits/journal/journal-screen';
