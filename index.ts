import '@/core/startup';
