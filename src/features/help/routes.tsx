import { comingPage } from '../../core/design/components/coming-page';

export const helpRoutes = {
  '/about': comingPage('About Velunkora', 'Tentang Velunkora'),
  '/roadmap': comingPage('Roadmap', 'Peta jalan'),
  '/legal/privacy': comingPage('Privacy', 'Privasi'),
  '/legal/terms': comingPage('Terms', 'Ketentuan'),
  '/legal/refund': comingPage('Refunds', 'Pengembalian dana'),
  '/help': comingPage('Help & guide', 'Bantuan & panduan'),
  '/help/faq': comingPage('Questions and answers', 'Tanya jawab'),
  '/help/glossary': comingPage('Glossary', 'Glosarium'),
  '/help/handbook': comingPage('Handbook', 'Buku panduan'),
  '/help/whats-new': comingPage("What's new", 'Yang baru'),
  '/help/:category': comingPage('Help', 'Bantuan'),
  '/help/:category/:slug': comingPage('Help article', 'Artikel bantuan'),
};
